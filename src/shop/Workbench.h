#pragma once
#include "shop/FadingView.h"
#include "shop/FurnitureBase.h"

// Where the miner's tools are improved. A button shows over it when he is near.
class Workbench final : public FurnitureBase {
public:
    void Authored(Fields& field) override;
    void Initialize(InGameOrder& inGameOrder, PlaceType place) override;
    void ApplyState(int state) override;
    void Tick(float) override;

    Widget& ButtonRect() const { return upgradeView->ButtonRect(); }

private:
    void SetViewVisible(bool visible);

    float upgradeViewRange = 3;  // m
    UpgradeView* upgradeView = nullptr;
    bool isVisibleUpgradeView = false;
};
