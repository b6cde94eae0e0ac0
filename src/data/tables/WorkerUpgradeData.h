#pragma once
#include <string>

#include "data/names/ConditionType.h"
#include "data/names/PlaceType.h"
#include "data/names/WorkerUpgradeType.h"
#include "engine/FieldNeeds.h"

// What the worker at one post can learn. Its levels: `WorkerUpgradeLevelData`.
struct WorkerUpgradeData {
    int ID = 0;
    ::PlaceType PlaceType = ::PlaceType::None;  // the post
    ::WorkerUpgradeType WorkerUpgradeType = ::WorkerUpgradeType::None;
    ::ConditionType ConditionType = ::ConditionType::None;  // holds as long as it can be learnt
    int ConditionValue = 0;
    std::string Name;  // keys of texts
    std::string Desc;
    std::string Icon;  // see `ResourceKey::GetWorkerUpgradeIcon`

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column.ByMemberName("PlaceType", PlaceType, Required, Once);
        column("WorkerUpgradeType", WorkerUpgradeType, Required);
        column("ConditionType", ConditionType);
        column("ConditionValue", ConditionValue);
        column("Name", Name, Required, AText);
        column("Desc", Desc, Required, AText);
        column("Icon", Icon, Required, AnAsset.In("WorkerUpgradeIcon/", ".png"));
    }
};
