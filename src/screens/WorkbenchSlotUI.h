#pragma once
#include "screens/LevelUpgradeSlot.h"

enum class WorkbenchUpgradeType;
struct MineToolData;

// How hard or how fast one of the miner's tools digs.
class WorkbenchSlotUI final : public LevelUpgradeSlot {
public:
    void Open(const MineToolData& tool, WorkbenchUpgradeType type, std::function<bool()> tryUpgrade);

private:
    template <class Level> void Show(const char* nameKey, const std::string& icon, const Level* now, const Level* next);
};
