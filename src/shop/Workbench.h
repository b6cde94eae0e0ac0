#pragma once
#include "shop/UpgradePlace.h"

// Where the miner's tools are improved.
class Workbench final : public UpgradePlace {
public:
    void ApplyState(int state) override;

private:
    void OpenUpgrades() override;
    void OnMinerArrived() override;
};
