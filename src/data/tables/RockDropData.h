#pragma once
#include "data/names/OreType.h"
#include "data/names/RockDropType.h"
#include "engine/FieldNeeds.h"

// One thing that falls out of a rock. The rows of one `ID` fall together.
struct RockDropData {
    int ID = 0;
    RockDropType DropType = RockDropType::None;
    ::OreType OreType = ::OreType::None;  // of an ore
    int Count = 0;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column.InAnyCase("RockDropType", DropType, true);
        column.InAnyCase("RockDropValue", OreType, false);
        column("Count", Count, MoreThan(0));
        if (DropType != RockDropType::Ore) OreType = ::OreType::None;
    }
};
