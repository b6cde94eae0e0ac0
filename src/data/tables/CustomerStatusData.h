#pragma once
#include "engine/FieldNeeds.h"

// What customers are able to do. The game reads row 1.
struct CustomerStatusData {
    int ID = 0;
    int MaxHealth = 0;
    int Defense = 0;
    int AttackPower = 0;
    float AttackSpeed = 0;  // hits a second

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("MaxHealth", MaxHealth, MoreThan(0));
        column("Defense", Defense);
        column("AttackPower", AttackPower, MoreThan(0));
        column("AttackSpeed", AttackSpeed, MoreThan(0));
    }
};
