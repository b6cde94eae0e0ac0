#include "goods/RockStatus.h"

#include <algorithm>
#include <cstdint>

RockPhase RockStatus::GetPhase(int currentHp, int maxHp) {
    if (currentHp <= 0) return RockPhase::Destroy;
    if (currentHp <= maxHp / 3) return RockPhase::Damage2;
    if (currentHp <= 2 * std::int64_t{maxHp} / 3) return RockPhase::Damage1;
    return RockPhase::Intact;
}

RockDamageResult RockStatus::ApplyDamage(int damage) {
    const RockPhase from = GetPhase();
    const std::int64_t effective = std::max<std::int64_t>(0, std::int64_t{damage} - defense);
    currentHp = static_cast<int>(std::max<std::int64_t>(0, currentHp - effective));
    return {from, GetPhase()};
}
