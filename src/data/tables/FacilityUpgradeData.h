#pragma once
#include <string>
#include <vector>

#include "data/names/ConditionType.h"
#include "data/names/FacilityType.h"
#include "data/names/FacilityUpgradeType.h"
#include "engine/FieldNeeds.h"

// One thing that can be improved about each facility of a kind. Its levels: `FacilityUpgradeLevelData`.
struct FacilityUpgradeData {
    int ID = 0;  // must be the number of the `FacilityUpgradeType`
    ::FacilityType FacilityType = ::FacilityType::None;
    ::FacilityUpgradeType FacilityUpgradeType = ::FacilityUpgradeType::None;
    ::ConditionType ConditionType = ::ConditionType::None;  // holds as long as it can be improved
    int ConditionValue = 0;
    std::vector<int> VisualChangeLevel;  // total levels with which the facility looks better, ascending
    std::string Name;                    // keys of texts
    std::string Desc;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("FacilityType", FacilityType, Required);
        column("FacilityUpgradeType", FacilityUpgradeType, Required, Once);
        column("ConditionType", ConditionType);
        column("ConditionValue", ConditionValue);
        column("VisualChangeLevel", VisualChangeLevel);
        column("Name", Name, Required, AText);
        column("Desc", Desc, Required, AText);
    }
};
