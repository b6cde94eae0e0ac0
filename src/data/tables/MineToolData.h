/*
 * Describes a mine tool as a table row, with its look, its icons and what unlocking it takes.
 * `Columns` passes each field on together with its column name and the demands on its value.
 */
#pragma once
#include <string>

#include "data/names/MineToolType.h"
#include "engine/FieldNeeds.h"

// A tool. Its levels: `MineToolDiggingPowerData` and `MineToolDiggingSpeedData`.
struct MineToolData {
    int ID = 0;
    MineToolType Type = MineToolType::None;
    std::string VisualKey;  // the key of its look
    int UnlockLevel = 0;
    int UnlockCost = 0;
    std::string DiggingPowerIcon;
    std::string DiggingSpeedIcon;
    std::string IconKey;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("Type", Type, Required, Once);
        column("VisualKey", VisualKey, Required, AnAsset);
        column("UnlockLevel", UnlockLevel);
        // Zero is allowed, so a tool may cost nothing to unlock. `UnlockLevel` above is given no
        // lower bound.
        column("UnlockCost", UnlockCost, From(0));
        column("DiggingPowerIcon", DiggingPowerIcon, Required, AnIcon.In("MineToolIcon/"));
        column("DiggingSpeedIcon", DiggingSpeedIcon, Required, AnIcon.In("MineToolIcon/"));
        column("IconKey", IconKey, Required, AnIcon.In("MineToolIcon/"));
    }
};
