/*
 * Takes defence off each blow and keeps hit points from falling below 0.
 */
#include "goods/EntityStatus.h"

#include <algorithm>
#include <cstdint>

void EntityStatus::Initialize(int newMaxHp, int newDefense) {
    maxHp = currentHp = newMaxHp;
    defense = newDefense;
}

void EntityStatus::TakeDamage(int attackPower) {
    // In 64 bits, since subtracting a negative defence could overflow an int. A blow of 5 against
    // 8 does 0, it doesn't heal.
    const std::int64_t effective = std::max<std::int64_t>(0, std::int64_t{attackPower} - defense);
    currentHp = static_cast<int>(std::max<std::int64_t>(0, currentHp - effective));
    OnHpChanged.Raise();
}
