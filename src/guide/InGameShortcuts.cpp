/*
 * Carries out the shortcuts of a quest. ExecuteAll runs them in order, and each turns its own
 * fields, together with what the guide tells it, into at most one request: a menu, a camera flight
 * through Show, or a call that the order handles itself. Executing changes nothing in a shortcut,
 * so the same one can be run again at each press.
 */
#include "guide/InGameShortcuts.h"

#include "contract/CameraCommands.h"
#include "contract/GuideQuestPlaceGroupResolver.h"
#include "contract/InGameOrder.h"
#include "contract/ScreenCommands.h"
#include "engine/Scene.h"
#include "shop/DisplayStand.h"
#include "shop/TrainingDummy.h"

// A new kind of shortcut has to be added here as well if content is to name it.
static const AllRegistered<OpenPlayerUpgradeShortcut, OpenWorkerUpgradeShortcut, OpenWeaponUpgradeShortcut,
                           OpenMineToolUpgradeShortcut, FocusPlaceShortcut, FocusUnlockBeaconShortcut,
                           FocusPlaceGroupShortcut, FocusRepairableTrainingDummyShortcut, FocusSpecialCustomerShortcut,
                           FocusMineMiningTargetShortcut, FocusNearestActiveGoldBeaconShortcut,
                           FocusDisplayStandShortcut>
    shortcuts;

void ExecuteAll(const Scene& scene, const InGameShortcuts& shortcuts, const InGameShortcut::Guide& guide) {
    // The guard is around each shortcut and not around the loop, so a failure ends only the one
    // that caused it. Empty slots are skipped.
    for (const auto& shortcut : shortcuts)
        if (shortcut) scene.Guard([&] { shortcut->Execute(guide); });
}

// It must not count as the player's own doing.
static void OpenMenu(InGameOrder& order, UICommandType menu) {
    const auto open = std::make_shared<UICommand>(menu);
    open->suppressGuideQuestUiEvent = true;
    order.RequestInGameCommand(open);
}

// Serves places and pads alike: both enums have a None, which here means that there is nothing to
// show. Whether to go direct belongs to the quest and not to the shortcut, so it is copied into
// each new command.
template <class Target> static void Show(const InGameShortcut::Guide& guide, Target target) {
    if (target == Target::None) return;
    const auto focus = std::make_shared<CameraFocusCommand>(target);
    focus->shortcutDirect = guide.shortcutDirect;
    guide.order.RequestInGameCommand(focus);
}

void OpenPlayerUpgradeShortcut::Execute(const Guide& guide) const {
    OpenMenu(guide.order, UICommandType::OpenPlayerUpgrade);
}

void OpenWorkerUpgradeShortcut::Execute(const Guide& guide) const {
    OpenMenu(guide.order, UICommandType::OpenWorkerUpgrade);
}

void OpenWeaponUpgradeShortcut::Execute(const Guide& guide) const {
    OpenMenu(guide.order, UICommandType::OpenWeaponUpgrade);
}

void OpenMineToolUpgradeShortcut::Execute(const Guide& guide) const {
    // The type can come from content, so a number that names no tool is dropped just like None.
    if (toolType != MineToolType::None && IsDefined(toolType)) guide.order.OpenWorkbenchUI(toolType);
}

void FocusPlaceShortcut::Execute(const Guide& guide) const { Show(guide, placeType); }

void FocusUnlockBeaconShortcut::Execute(const Guide& guide) const { Show(guide, unlockBeacon); }

void FocusPlaceGroupShortcut::Execute(const Guide& guide) const {
    // Looked up at each press, so the goal moves on with the player: with state 1 and places at 1,
    // 0 and 0, the second one is shown.
    Show(guide, GuideQuestPlaceGroupResolver::FindFirstNotAtState(guide.player, group, state));
}

void FocusRepairableTrainingDummyShortcut::Execute(const Guide& guide) const {
    // If no dummy can be repaired, the press does nothing.
    if (const TrainingDummy* dummy = guide.order.GetRepairableDummy()) Show(guide, dummy->Place());
}

void FocusSpecialCustomerShortcut::Execute(const Guide& guide) const {
    guide.order.RequestInGameCommand(std::make_shared<CameraFocusSpecialCustomerCommand>());
}

void FocusMineMiningTargetShortcut::Execute(const Guide& guide) const { guide.order.FocusMineMiningTarget(); }

void FocusNearestActiveGoldBeaconShortcut::Execute(const Guide& guide) const {
    guide.order.FocusNearestActiveGoldBeacon();
}

void FocusDisplayStandShortcut::Execute(const Guide& guide) const {
    // A stand with room comes first. If there is none, another stand for the product still shows
    // the player where it belongs; without that, nothing is requested.
    const DisplayStand* stand = guide.order.GetAvailableDisplayStand(productType);
    if (!stand) stand = guide.order.GetDisplayStand(productType);
    if (stand) Show(guide, stand->Place());
}
