#pragma once
#include "screens/LevelUpgradeSlot.h"

enum class PlaceType;
struct FacilityUpgradeData;

// What one stand or dummy can be improved in.
class FacilityUpgradeSlotUI final : public LevelUpgradeSlot {
public:
    void Open(const FacilityUpgradeData& upgrade, PlaceType place, const std::string& icon,
              std::function<bool()> tryUpgrade);
};
