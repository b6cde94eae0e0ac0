#pragma once
#include "engine/FieldNeeds.h"

// One level of the miner.
struct LevelData {
    int Level = 0;
    int RequireTotalExp = 0;  // all the experience with which it is reached

    int Key() const { return Level; }
    void Columns(auto& column) {
        column("Level", Level);
        column("RequireTotalExp", RequireTotalExp, From(0));
    }
};
