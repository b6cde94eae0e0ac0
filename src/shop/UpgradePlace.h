#pragma once
#include "shop/FurnitureBase.h"
#include "shop/UpgradeView.h"

// A facility at which the miner improves something of his. Its button shows over it as long as he is near.
class UpgradePlace : public FurnitureBase {
public:
    void Authored(Fields& field) override;
    void Initialize(InGameOrder& inGameOrder, PlaceType place) override;
    void ApplyState(int state) override;  // 1: it is there
    void Tick(float deltaTime) override;

    Widget& ButtonRect() const { return upgradeView->ButtonRect(); }

protected:
    virtual void OpenUpgrades() = 0;
    virtual void OnMinerArrived() {}

private:
    float upgradeViewRange = 3;  // m
    UpgradeView* upgradeView = nullptr;
    bool isVisibleUpgradeView = false;
};
