#pragma once
#include <string>

#include "data/names/ConditionType.h"
#include "data/names/PlayerUpgradeType.h"
#include "engine/FieldNeeds.h"

// One thing that the miner can improve about himself. Its levels: `PlayerUpgradeLevelData`.
struct PlayerUpgradeData {
    int ID = 0;
    ::PlayerUpgradeType PlayerUpgradeType = ::PlayerUpgradeType::None;
    ::ConditionType ConditionType = ::ConditionType::None;  // holds as long as it can be improved
    int ConditionValue = 0;
    std::string Name;  // keys of texts
    std::string Desc;
    std::string Icon;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("PlayerUpgradeType", PlayerUpgradeType, Required, Once);
        column("ConditionType", ConditionType);
        column("ConditionValue", ConditionValue);
        column("Name", Name, Required, AText);
        column("Desc", Desc, Required, AText);
        column("Icon", Icon, Required, AnIcon.In("PlayerUpgradeIcon/"));
    }
};
