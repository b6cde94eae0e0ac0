#pragma once
#include "screens/LevelUpgradeSlot.h"

struct PlayerUpgradeData;

// One thing that the miner can improve about himself.
class PlayerUpgradeSlotUI final : public LevelUpgradeSlot {
public:
    void Open(const PlayerUpgradeData& upgrade, std::function<bool()> tryUpgrade);
};
