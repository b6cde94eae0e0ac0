#pragma once

// How much is left of a rock. It only ever gets less.
enum class RockPhase { Intact = 0, Damage1 = 1, Damage2 = 2, Destroy = 3 };

// What one hit did to it; it may have skipped phases.
struct RockDamageResult {
    RockPhase from;
    RockPhase to;

    bool PhaseChanged() const { return from != to; }
    bool Destroyed() const { return to == RockPhase::Destroy; }
};

class RockStatus {
public:
    void Initialize(int newMaxHp, int newDefense) {
        maxHp = currentHp = newMaxHp;
        defense = newDefense;
    }
    void SetHp(int hp) { currentHp = hp > 0 ? hp : 0; }
    RockDamageResult ApplyDamage(int damage);

    int CurrentHp() const { return currentHp; }
    float HpRatio() const { return maxHp > 0 ? static_cast<float>(currentHp) / maxHp : 0; }
    bool IsDead() const { return currentHp <= 0; }
    RockPhase GetPhase() const { return GetPhase(currentHp, maxHp); }
    static RockPhase GetPhase(int currentHp, int maxHp);

private:
    int maxHp = 0;
    int currentHp = 0;
    int defense = 0;
};
