#pragma once
#include "engine/FieldNeeds.h"

// One level of what can be improved. TValue is its unit: whole things, or parts of them.
template <class TValue> struct UpgradeLevel {
    int ID = 0;  // what is improved
    int Level = 0;
    TValue Value = 0;  // all that it has at this level
    int Cost = 0;      // gold for the step from this level to the next
    int CostSP = 0;    // special ore, likewise

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("Level", Level);
        column("Value", Value, From(0));
        column("Cost", Cost, From(0));
        column("CostSP", CostSP, From(0));
    }
};
