#include "guide/InGameShortcuts.h"

#include "contract/CameraCommands.h"
#include "contract/GameNouns.h"
#include "contract/GuideQuestPlaceGroupResolver.h"
#include "contract/InGameOrder.h"
#include "contract/ScreenCommands.h"
#include "data/names/WeaponPlaces.h"
#include "engine/Scene.h"
#include "guide/InGameConditionBeaconTracker.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"
#include "shop/TrainingDummy.h"

static const AllRegistered<OpenPlayerUpgradeShortcut, OpenWorkerUpgradeShortcut, OpenWeaponUpgradeShortcut,
                           OpenMineToolUpgradeShortcut, FocusPlaceShortcut, FocusUnlockBeaconShortcut,
                           FocusPlaceGroupShortcut, FocusRepairableTrainingDummyShortcut, FocusSpecialCustomerShortcut,
                           FocusMineMiningTargetShortcut, FocusSpecialRockShortcut,
                           FocusNearestActiveGoldBeaconShortcut, FocusDisplayStandShortcut>
    shortcuts;

void OpenMineToolUpgradeShortcut::Authored(Fields& field) {
    field("_toolType", toolType);
    NeedChoice(field, toolType);
}

void FocusPlaceShortcut::Authored(Fields& field) {
    field("_placeType", placeType, APlace);
    NeedChoice(field, placeType);
}

void FocusUnlockBeaconShortcut::Authored(Fields& field) {
    field("_unlockBeacon", unlockBeacon, APad);
    NeedChoice(field, unlockBeacon);
}

void FocusPlaceGroupShortcut::Authored(Fields& field) {
    field("_group", group);
    NeedChoice(field, group);
    field("_state", state, From(1));
}

void FocusDisplayStandShortcut::Authored(Fields& field) {
    field("_productType", productType);
    NeedChoice(field, productType);
}

void ExecuteAll(const Scene& scene, const InGameShortcuts& shortcuts, const InGameShortcut::Guide& guide) {
    for (const auto& shortcut : shortcuts)
        if (shortcut) scene.Guard([&] { shortcut->Execute(guide); });
}

// It must not count as the player's own doing.
static void OpenMenu(InGameOrder& order, UICommandType menu, int row = -1) {
    const auto open = std::make_shared<UICommand>(menu, row);
    open->suppressGuideQuestUiEvent = true;
    order.RequestInGameCommand(open);
}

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
    OpenMenu(guide.order, UICommandType::OpenWorkerUpgrade, static_cast<int>(worker));
}

void OpenWeaponUpgradeShortcut::Execute(const Guide& guide) const {
    OpenMenu(guide.order, UICommandType::OpenWeaponUpgrade);
}

void OpenMineToolUpgradeShortcut::Execute(const Guide& guide) const {
    if (toolType != MineToolType::None && IsDefined(toolType)) guide.order.OpenWorkbenchUI(toolType);
}

// Without ore nothing is forged, and soon nothing sold. So a look at a forge or the counter doesn't help him.
bool FocusPlaceShortcut::HasToDig(InGameOrder& order) const {
    const bool isCounter = placeType == PlaceType::Facility_CashCounter;
    if (!isCounter && placeType != ForgeOf(WeaponAt(placeType))) return false;
    if (order.GetBestTakableOreStand() || (isCounter && order.GetBestTakableOutputStand())) return false;
    int working = 0;
    int idle = 0;
    for (const ProductType type : {ProductType::Sword, ProductType::Axe, ProductType::Hammer}) {
        const CraftOutputStand* table = order.GetOutputStand(type);
        const auto* forge = table ? table->Object().FindInParents<CraftMakingStand>() : nullptr;
        if (forge) ++(forge->HasOre() || forge->MaterialStand().HasMaterial() ? working : idle);
    }
    return idle > 0 && !(isCounter && working > 0);
}

void FocusPlaceShortcut::Execute(const Guide& guide) const {
    if (HasToDig(guide.order)) return guide.order.FocusMineMiningTarget();
    Show(guide, placeType);
}

void FocusUnlockBeaconShortcut::Execute(const Guide& guide) const {
    Show(guide, guide.pads.FindFirstOnTheWayTo(unlockBeacon));
}

// Its pad lies elsewhere than the place itself.
void FocusPlaceGroupShortcut::Execute(const Guide& guide) const {
    const PlaceType place = GuideQuestPlaceGroupResolver::FindFirstNotAtState(guide.player, group, state);
    const UnlockBeacon builder = guide.pads.FindBuilderOf(place);
    if (builder == UnlockBeacon::None) return Show(guide, place);
    Show(guide, guide.pads.FindFirstOnTheWayTo(builder));
}

void FocusRepairableTrainingDummyShortcut::Execute(const Guide& guide) const {
    if (const TrainingDummy* dummy = guide.order.GetRepairableDummy()) Show(guide, dummy->Place());
}

void FocusSpecialCustomerShortcut::Execute(const Guide& guide) const {
    const auto focus = std::make_shared<CameraFocusSpecialCustomerCommand>();
    focus->shortcutDirect = guide.shortcutDirect;
    guide.order.RequestInGameCommand(focus);
}

void FocusMineMiningTargetShortcut::Execute(const Guide& guide) const { guide.order.FocusMineMiningTarget(); }

void FocusSpecialRockShortcut::Execute(const Guide& guide) const { guide.order.FocusSpecialRock(); }

void FocusNearestActiveGoldBeaconShortcut::Execute(const Guide& guide) const {
    guide.order.FocusNearestActiveGoldBeacon();
}

void FocusDisplayStandShortcut::Execute(const Guide& guide) const {
    const DisplayStand* stand = guide.order.GetAvailableDisplayStand(productType);
    if (!stand) stand = guide.order.GetDisplayStand(productType);
    if (stand) Show(guide, stand->Place());
}
