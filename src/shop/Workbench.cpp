#include "shop/Workbench.h"

#include "data/MineToolType.h"
#include "ingame/contract/InGameOrder.h"
#include "ingame/contract/TownEvents.h"

static const Registered<Workbench> registered;

void Workbench::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("upgradeViewRange", upgradeViewRange);
}

void Workbench::Initialize(InGameOrder& inGameOrder, PlaceType place) {
    FurnitureBase::Initialize(inGameOrder, place);
    upgradeView = Object().FindInChildren<UpgradeView>().front();
    upgradeView->AddUpgradeButtonListener([this] { Order().OpenWorkbenchUI(MineToolType::Pickaxe); });
    isVisibleUpgradeView = false;
    upgradeView->FadeOut(true);
}

void Workbench::ApplyState(int state) {
    if (state != 0 && state != 1) return;
    if (state == 0) {
        isVisibleUpgradeView = false;
        upgradeView->FadeOut(true);
    }
    SetFurnitureActive(state == 1);
}

void Workbench::Tick(float) {
    const Vector3 way = Object().WorldPosition() - Order().GetPlayerPosition();
    SetViewVisible(Dot(way, way) < upgradeViewRange * upgradeViewRange);
}

void Workbench::SetViewVisible(bool visible) {
    if (std::exchange(isVisibleUpgradeView, visible) == visible) return;
    if (!visible) return upgradeView->FadeOut(false);
    upgradeView->FadeIn(false);
    Order().SendInGameEvent(WorkbenchEvent(WorkbenchEventType::ArriveOnWorkbench));
}
