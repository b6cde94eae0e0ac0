#pragma once
#include "engine/FieldNeeds.h"

// How hard a tool hits at a level. Other than elsewhere, the price of a step is in the row that it leads to.
struct MineToolDiggingPowerData {
    int ID = 0;  // the `MineToolData`
    int Level = 0;
    int Value = 0;
    int Cost = 0;    // gold for the step from the level before to this one
    int CostSP = 0;  // special ore, likewise

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("Level", Level);
        column("Value", Value, From(0));
        column("Cost", Cost, From(0));
        column("CostSP", CostSP, From(0));
    }
};
