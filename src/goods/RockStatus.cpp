/*
 * Derives the phase of a rock from its hit points and reports which phases a hit led from and to.
 */
#include "goods/RockStatus.h"

#include <cstdint>

RockPhase RockStatus::GetPhase(int currentHp, int maxHp) {
    if (currentHp <= 0) return RockPhase::Destroy;
    if (currentHp <= maxHp / 3) return RockPhase::Damage2;
    // With 100 at most, 67 and more is Intact, 34 to 66 is Damage1 and 1 to 33 is Damage2. The
    // product is 64 bits wide, so doubling a large maximum can't overflow.
    if (currentHp <= 2 * std::int64_t{maxHp} / 3) return RockPhase::Damage1;
    return RockPhase::Intact;
}

RockDamageResult RockStatus::ApplyDamage(int damage) {
    // Has to be read before the damage is taken, since the phase is not stored.
    const RockPhase from = GetPhase();
    TakeDamage(damage);
    return {from, GetPhase()};
}
