#pragma once
#include <string>

#include "data/names/DynamiteUpgradeType.h"
#include "engine/FieldNeeds.h"

// One thing that can be improved about dynamite. Its levels: `DynamiteUpgradeLevelData`.
struct DynamiteUpgradeData {
    int ID = 0;
    DynamiteUpgradeType UpgradeType = DynamiteUpgradeType::None;
    std::string IconKey;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("UpgradeType", UpgradeType, Required, Once);
        column("IconKey", IconKey, Required, AnIcon.In("DynamiteUpgradeIcon/"));
    }
};
