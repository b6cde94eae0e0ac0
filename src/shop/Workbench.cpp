/*
 * Opens the tool upgrades at the pickaxe and reports the miner's arrival as an event.
 */
#include "shop/Workbench.h"

#include "contract/InGameOrder.h"
#include "contract/TownEvents.h"
#include "data/names/MineToolType.h"

static const Registered<Workbench> registeredWorkbench;

void Workbench::ApplyState(int state) {
    // Other states are dropped, and the bench stays as it was.
    if (state == 0 || state == 1) UpgradePlace::ApplyState(state);
}

void Workbench::OpenUpgrades() { Order().OpenWorkbenchUI(MineToolType::Pickaxe); }
void Workbench::OnMinerArrived() { Order().SendInGameEvent(WorkbenchEvent(WorkbenchEventType::ArriveOnWorkbench)); }
