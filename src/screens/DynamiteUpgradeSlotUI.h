#pragma once
#include "screens/LevelUpgradeSlot.h"

struct DynamiteUpgradeData;

// One thing that can be improved about dynamite.
class DynamiteUpgradeSlotUI final : public LevelUpgradeSlot {
public:
    void Open(const DynamiteUpgradeData& upgrade, std::function<bool()> tryUpgrade);
};
