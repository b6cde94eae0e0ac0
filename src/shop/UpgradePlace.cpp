/*
 * Shows an upgrade button while the miner is near and reports his arrival once per approach.
 */
#include "shop/UpgradePlace.h"

#include "contract/InGameOrder.h"

void UpgradePlace::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("upgradeViewRange", upgradeViewRange, MoreThan(0));
}

void UpgradePlace::Initialize(InGameOrder& inGameOrder, PlaceType place) {
    FurnitureBase::Initialize(inGameOrder, place);
    upgradeView = &Object().Need<UpgradeView>();
    upgradeView->AddUpgradeButtonListener([this] { OpenUpgrades(); });
    isVisibleUpgradeView = false;
    upgradeView->FadeOut(true);
}

void UpgradePlace::ApplyState(int state) {
    if (state != 1) {
        // With the mark cleared, a miner who is still near when it opens again counts as newly
        // arrived.
        isVisibleUpgradeView = false;
        upgradeView->FadeOut(true);
    }
    SetFurnitureActive(state == 1);
}

void UpgradePlace::Tick(float) {
    // The range goes in squared: 3 is passed as 9.
    const bool isNear = IsMinerWithin(upgradeViewRange * upgradeViewRange);
    if (std::exchange(isVisibleUpgradeView, isNear) == isNear) return;
    if (!isNear) return upgradeView->FadeOut(false);
    upgradeView->FadeIn(false);
    OnMinerArrived();
}
