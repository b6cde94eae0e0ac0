#pragma once
#include "engine/FieldNeeds.h"

// One level of a `DynamiteUpgradeData`.
struct DynamiteUpgradeLevelData {
    int ID = 0;  // the `DynamiteUpgradeData`
    int Level = 0;
    float Value = 0;  // all that dynamite has at this level
    int Cost = 0;     // gold for the step from this level to the next
    int CostSP = 0;   // special ore, likewise

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("Level", Level);
        column("Value", Value, From(0));
        column("Cost", Cost, From(0));
        column("CostSP", CostSP, From(0));
    }
};
