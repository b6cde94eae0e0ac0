#pragma once
#include "goods/EntityStatus.h"

// How much is left of a rock. It only ever gets less.
enum class RockPhase { Intact = 0, Damage1 = 1, Damage2 = 2, Destroy = 3 };

// What one hit did to it; it may have skipped phases.
struct RockDamageResult {
    RockPhase from;
    RockPhase to;

    bool PhaseChanged() const { return from != to; }
    bool Destroyed() const { return to == RockPhase::Destroy; }
};

class RockStatus : public EntityStatus {
public:
    RockDamageResult ApplyDamage(int damage);

    RockPhase GetPhase() const { return GetPhase(CurrentHp(), MaxHp()); }
    static RockPhase GetPhase(int currentHp, int maxHp);
};
