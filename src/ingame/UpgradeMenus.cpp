/*
 * Opens the upgrade and tool popups. Each method fills a model with callbacks that lead back to
 * Upgrades or to the player, opens it through the UI service and, in most cases, then sends an
 * event that it was opened. The callbacks hold this object, so it must live as long as a popup can
 * call them. The facility popup also moves the camera and changes the HUD, and undoes both when it
 * closes.
 */
#include "ingame/UpgradeMenus.h"

#include "contract/GuidanceEvents.h"
#include "contract/IFacility.h"
#include "contract/InGameOrder.h"
#include "data/DesignData.h"
#include "data/names/PlaceType.h"
#include "data/tuning/GameConfig.h"
#include "ingame/BrannicManager.h"
#include "ingame/Upgrades.h"
#include "player/CameraFollow.h"
#include "screens/DynamiteUpgradeUIPresenter.h"
#include "screens/FacilityUpgradeUIPresenter.h"
#include "screens/InGameUIModel.h"
#include "screens/MineToolUIPresenter.h"
#include "screens/MineToolUnlockUIPresenter.h"
#include "screens/PlayerUpgradeUIPresenter.h"
#include "screens/WeaponUpgradeUIPresenter.h"
#include "screens/WorkbenchUIPresenter.h"
#include "screens/WorkerUpgradeUIPresenter.h"
#include "services/UIService.h"

void UpgradeMenus::OpenPlayerUpgradeUI(bool sendOpenEvent, int unlockSlot) {
    const auto menu = std::make_shared<PlayerUpgradeUIModel>();
    menu->UnlockSlot = unlockSlot;
    menu->TryPlayerUpgrade = [this](PlayerUpgradeType type) { return upgrades.TryPlayerUpgrade(type); };
    parts.ui.Open(menu);
    // Leaving out the event changes nothing about the menu, which is open by now either way.
    if (sendOpenEvent) parts.order.SendInGameEvent(UIEvent(UIEventType::OpenPlayerUpgrade));
}

void UpgradeMenus::OpenWorkerUpgradeUI(bool sendOpenEvent) {
    const auto menu = std::make_shared<WorkerUpgradeUIModel>();
    menu->TryWorkerUpgrade = [this](PlaceType worker) { return upgrades.TryWorkerUpgrade(worker); };
    parts.ui.Open(menu);
    if (sendOpenEvent) parts.order.SendInGameEvent(UIEvent(UIEventType::OpenWorkerUpgrade));
}

void UpgradeMenus::OpenWeaponUpgradeUI(bool sendOpenEvent) {
    const auto menu = std::make_shared<WeaponUpgradeUIModel>();
    menu->TryWeaponUpgrade = [this](int weaponID) { return upgrades.TryWeaponUpgrade(weaponID); };
    parts.ui.Open(menu);
    if (sendOpenEvent) parts.order.SendInGameEvent(UIEvent(UIEventType::OpenWeaponUpgrade));
}

void UpgradeMenus::OpenFacilityUpgradeUI(PlaceType place) {
    SceneObject* facility = parts.world.FindPlaceObject(place);
    // Both checks come before the camera moves, because it is the popup's Close that brings it
    // back. Without a popup the view would stay on the facility.
    if (!facility || parts.design.GetFacilityUpgradeDataList(GetFacilityType(place)).empty()) return;
    FocusFacility(facility);
    const auto menu = std::make_shared<FacilityUpgradeUIModel>();
    menu->TryFacilityUpgrade = [this](PlaceType at, FacilityUpgradeType type) {
        return upgrades.TryFacilityUpgrade(at, type);
    };
    menu->GetVisualState = [this](PlaceType at) { return upgrades.GetFacilityVisualState(at); };
    menu->Close = [this] { FocusFacility(nullptr); };
    menu->place = place;
    parts.ui.Open(menu);
    parts.order.SendInGameEvent(UIEvent(UIEventType::OpenFacilityUpgrade));
}

// Works in both directions. With a facility, the camera goes to it, the side buttons are switched
// off and the upgrade view of the facilities is set to false; with nullptr all of this is turned
// round.
void UpgradeMenus::FocusFacility(SceneObject* facility) {
    const GameConfig& config = *parts.design.GetGameConfig();
    // With neither a facility nor a player, the camera stays where it is, but the buttons and the
    // facilities are still restored.
    if (facility)
        parts.camera.TransitionToTarget(facility, config.facilityUpgradeFocusOffset,
                                        config.facilityUpgradeZoomFieldOfView, config.facilityUpgradeCameraDuration);
    else if (parts.world.Player)
        parts.camera.TransitionToTarget(&parts.world.Player->Transform(), {}, parts.camera.ViewFieldOfView(),
                                        config.facilityUpgradeCameraDuration);
    if (auto* hud = parts.ui.Get<IInGameUIModelUpStream>(UIType::InGameUI)) hud->SetSideButtonsActive(!facility);
    // This goes through all the furniture, not only the piece in focus. What is not an IFacility
    // is passed over.
    for (FurnitureBase* furniture : parts.world.FurnitureBases)
        if (auto* upgradable = dynamic_cast<IFacility*>(furniture)) upgradable->SetFacilityUpgradeView(!facility);
}

void UpgradeMenus::OpenDynamiteUpgradeUI() {
    MineLayout* mine = parts.world.GetMineLayout(parts.order.CurrentPlaygroundType());
    const auto menu = std::make_shared<DynamiteUpgradeUIModel>();
    // Outside a mine there is no stock to show, and the popup opens without it. In a mine it gets
    // the mine's own stock, not a copy.
    menu->StockController = mine ? &mine->DynamiteStock() : nullptr;
    menu->TryUpgradeDynamite = [this](DynamiteUpgradeType type) { return upgrades.TryUpgradeDynamite(type); };
    parts.ui.Open(menu);
    parts.order.SendInGameEvent(UIEvent(UIEventType::OpenDynamiteUpgrade));
}

void UpgradeMenus::OpenWorkbenchUI(MineToolType initialTool) {
    const auto menu = std::make_shared<WorkbenchUIModel>();
    // The callbacks take the ID of a tool, while initialTool is a type that only tells the popup
    // where to begin.
    menu->TryUpgradeDiggingPower = [this](int toolID) { return upgrades.TryUpgradeDiggingPower(toolID); };
    menu->TryUpgradeDiggingSpeed = [this](int toolID) { return upgrades.TryUpgradeDiggingSpeed(toolID); };
    menu->initialTool = initialTool;
    parts.ui.Open(menu);
    parts.order.SendInGameEvent(UIEvent(UIEventType::OpenWorkbench));
}

void UpgradeMenus::OpenMineToolUI() {
    const auto menu = std::make_shared<MineToolUIModel>();
    menu->EquipMineTool = [this](int toolID) {
        // The player is looked up when the tool is chosen, not when the menu opens, as there may
        // be none by then.
        if (parts.world.Player) parts.world.Player->EquipMineTool(toolID);
    };
    parts.ui.Open(menu);
    parts.order.SendInGameEvent(UIEvent(UIEventType::OpenMineTool));
}

// This popup gets only the type: no callback, and no event when it opens.
void UpgradeMenus::OpenMineToolUnlockUI(MineToolType type) {
    parts.ui.Open(std::make_shared<MineToolUnlockUIModel>(type));
}
