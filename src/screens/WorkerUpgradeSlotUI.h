#pragma once
#include "screens/LevelUpgradeSlot.h"

struct WorkerUpgradeData;

// What one worker can learn. A smith wears the weapon that he makes as a badge.
class WorkerUpgradeSlotUI final : public LevelUpgradeSlot {
public:
    void Authored(Fields& field) override;

    void Open(const WorkerUpgradeData& upgrade, std::function<bool()> tryUpgrade);

private:
    void ShowBadge(const std::string& icon);

    Ref<SceneObject> goItemBadge;
    Ref<Image> imgItemBadge;
    std::string iconItemSword;
    std::string iconItemAxe;
    std::string iconItemHammer;
};
