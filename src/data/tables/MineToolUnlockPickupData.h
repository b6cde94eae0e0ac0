#pragma once
#include <string>

#include "engine/FieldNeeds.h"
#include "engine/Vector3.h"

// A tool that lies in a mine and is the miner's once he picks it up.
struct MineToolUnlockPickupData {
    int ID = 0;
    int MineToolKey = 0;     // the `MineToolData`
    Vector3 RotationOffset;  // degrees
    std::string VisualKey;   // the key of its look; empty: it has none

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("MineToolKey", MineToolKey, Noun{"MineToolData"});
        column("RotationOffset", RotationOffset);
        column("VisualKey", VisualKey, AnAsset);
    }
};
