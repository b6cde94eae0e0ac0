#pragma once
#include "engine/Event.h"

// How much somebody, or a rock, can still take. Defence takes its share off every blow.
class EntityStatus {
public:
    void Initialize(int newMaxHp, int newDefense);
    void SetHp(int hp) { currentHp = hp > 0 ? hp : 0; }
    void TakeDamage(int attackPower);

    int MaxHp() const { return maxHp; }
    int CurrentHp() const { return currentHp; }
    float HpRatio() const { return maxHp > 0 ? static_cast<float>(currentHp) / static_cast<float>(maxHp) : 0; }
    bool IsDead() const { return currentHp <= 0; }

    Event<> OnHpChanged;  // by a blow

private:
    int maxHp = 0;
    int currentHp = 0;
    int defense = 0;
};
