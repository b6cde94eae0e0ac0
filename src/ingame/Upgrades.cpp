/*
 * Says what upgrades are worth and what they cost, and carries out their purchase. Levels are kept
 * in the user's save and their rows in the design data. A purchase sends its event, works out an
 * optional price that is empty when there is nothing to buy, pays through TrySpend and only then
 * raises the level. The HasAny methods ask for the same prices as the purchases of players,
 * workers and weapons, but spend nothing. Workers and facilities are raised through commands, and
 * their objects in the world then show the change.
 */
#include "ingame/Upgrades.h"

#include <algorithm>

#include "contract/GuidanceEvents.h"
#include "contract/InGameOrder.h"
#include "contract/TownCommands.h"
#include "data/DesignData.h"
#include "data/tables/DynamiteUpgradeLevelData.h"
#include "data/tables/FacilityUpgradeData.h"
#include "data/tables/FacilityUpgradeLevelData.h"
#include "data/tables/MineToolDiggingPowerData.h"
#include "data/tables/MineToolDiggingSpeedData.h"
#include "data/tables/PlayerUpgradeData.h"
#include "data/tables/PlayerUpgradeLevelData.h"
#include "data/tables/WeaponData.h"
#include "data/tables/WeaponUpgradeData.h"
#include "data/tables/WorkerUpgradeData.h"
#include "data/tables/WorkerUpgradeLevelData.h"
#include "engine/ui/CodeTexts.h"
#include "ingame/BrannicManager.h"
#include "ingame/TradeOrders.h"
#include "reports/AnalyticsService.h"
#include "save/UserCacheService.h"
#include "screens/ToastMessageUIPresenter.h"
#include "services/HapticService.h"
#include "services/UIService.h"
#include "shop/DisplayStand.h"
#include "shop/TrainingDummy.h"

// A missing row is an error in the design data here, so it throws and names the type, ID and
// level. Facilities are treated differently: GetFacilityUpgradeValue returns 0.
float Upgrades::GetPlayerUpgradeValue(PlayerUpgradeType type) const {
    const PlayerUpgradeData* upgrade = parts.design.GetPlayerUpgradeData(type);
    if (!upgrade) throw std::logic_error("PlayerUpgradeData not found. type=" + ToText(type));
    const int level = parts.user.GetPlayerUpgradeLevel(type);
    if (const auto* row = parts.design.TryGetPlayerUpgradeLevelData(upgrade->ID, level)) return row->Value;
    throw std::logic_error("PlayerUpgradeLevelData not found. type=" + ToText(type) +
                           ", id=" + std::to_string(upgrade->ID) + ", level=" + std::to_string(level));
}

static const WorkerUpgradeData& RequireWorker(const DesignData& design, PlaceType worker) {
    if (const WorkerUpgradeData* upgrade = design.GetWorkerUpgradeData(worker)) return *upgrade;
    throw std::logic_error("WorkerUpgradeData not found. place=" + ToText(worker));
}

float Upgrades::GetWorkerUpgradeValue(PlaceType worker) const {
    const int id = RequireWorker(parts.design, worker).ID;
    const int level = parts.user.GetWorkerUpgradeLevel(worker);
    if (const auto* row = parts.design.TryGetWorkerUpgradeLevelData(id, level)) return row->Value;
    throw std::logic_error("WorkerUpgradeLevelData not found. place=" + ToText(worker) + ", id=" + std::to_string(id) +
                           ", level=" + std::to_string(level));
}

// Does not look at the level that the player has reached, so it can be compared with
// GetWorkerUpgradeValue to see what the upgrades have added.
float Upgrades::GetWorkerUpgradeBaseValue(PlaceType worker) const {
    const int id = RequireWorker(parts.design, worker).ID;
    if (const auto* row = parts.design.TryGetWorkerUpgradeBaseLevelData(id)) return row->Value;
    throw std::logic_error("WorkerUpgradeLevelData not found. place=" + ToText(worker) + ", id=" + std::to_string(id));
}

int Upgrades::GetFacilityUpgradeValue(PlaceType place, FacilityUpgradeType type) const {
    const auto* row =
        parts.design.TryGetFacilityUpgradeLevelData(type, parts.user.GetFacilityUpgradeLevel(place, type));
    return row ? row->Value : 0;
}

int Upgrades::GetFacilityVisualState(PlaceType place) const {
    const FacilityType facility = GetFacilityType(place);
    if (facility == FacilityType::None) return 0;
    const auto upgrades = parts.design.GetFacilityUpgradeDataList(facility);
    // The levels of all the upgrades at this place are added up, and a negative level counts as 0.
    // That sum, not the level of a single upgrade, is what the thresholds are compared with.
    int levels = 0;
    for (const FacilityUpgradeData* upgrade : upgrades)
        levels += std::max(0, parts.user.GetFacilityUpgradeLevel(place, upgrade->FacilityUpgradeType));
    // The highest threshold reached by any of the upgrades decides. With levels 3 and 4 the sum is
    // 7, so thresholds of 5 and 10 give state 1; from a sum of 10 on they give state 2. Below the
    // first threshold it stays 0.
    int state = 0;
    for (const FacilityUpgradeData* upgrade : upgrades)
        for (int i = 0; i < std::ssize(upgrade->VisualChangeLevel); ++i)
            if (levels >= upgrade->VisualChangeLevel[i]) state = std::max(state, i + 1);
    return state;
}

float Upgrades::GetMakingTime(ProductType productType) const {
    const auto* row = parts.user.GetWeaponUpgradeData(productType);
    return row ? row->CraftingTime : 0;
}

// The row of the present level holds the price of leaving it, and the next row only proves that
// there is a further level. Going from level 3 to 4 costs what row 3 says. On the last level there
// is no next row, so there is no price.
template <class Level> std::optional<Upgrades::Price> Upgrades::StepPrice(const Level* now, const Level* next) {
    if (!now || !next) return {};
    return Price{now->Cost, now->CostSP};
}

// An empty price can mean an unfulfilled condition, a missing row or the last level. Callers treat
// them alike: there is nothing to buy.
std::optional<Upgrades::Price> Upgrades::PlayerPrice(const PlayerUpgradeData& upgrade) const {
    if (!parts.user.IsConditionSatisfied(upgrade.ConditionType, upgrade.ConditionValue)) return {};
    const int level = parts.user.GetPlayerUpgradeLevel(upgrade.PlayerUpgradeType);
    return StepPrice(parts.design.TryGetPlayerUpgradeLevelData(upgrade.ID, level),
                     parts.design.TryGetPlayerUpgradeLevelData(upgrade.ID, level + 1));
}

std::optional<Upgrades::Price> Upgrades::WorkerPrice(const WorkerUpgradeData& upgrade) const {
    if (!parts.user.IsConditionSatisfied(upgrade.ConditionType, upgrade.ConditionValue)) return {};
    const int level = parts.user.GetWorkerUpgradeLevel(upgrade.PlaceType);
    return StepPrice(parts.design.TryGetWorkerUpgradeLevelData(upgrade.ID, level),
                     parts.design.TryGetWorkerUpgradeLevelData(upgrade.ID, level + 1));
}

// The weapon's workbench must have the value 1 in the save, or there is no price. As with the
// other upgrades, the cost stands in the row of the present step and the next row must exist.
// Weapons cost gold only.
std::optional<Upgrades::Price> Upgrades::WeaponPrice(int weaponID) const {
    const PlaceType forge = GetWeaponWorkbenchPlaceType(weaponID);
    if (forge == PlaceType::None || parts.user.GetPlace(forge) != 1) return {};
    const int step = parts.user.GetWeaponUpgradeStep(weaponID);
    const auto* now = parts.design.TryGetWeaponUpgradeData(weaponID, step);
    if (!now || !parts.design.TryGetWeaponUpgradeData(weaponID, step + 1)) return {};
    return Price{now->UpgradeCost, 0};
}

// Both currencies must be covered, and having exactly the price is enough. An empty price can't be
// paid, which is how locked and finished upgrades drop out of the HasAny methods.
bool Upgrades::CanPay(const std::optional<Price>& price) const {
    return price && parts.user.GetGold() >= price->gold && parts.user.GetSpecialOre() >= price->specialOre;
}

bool Upgrades::HasAnyAvailablePlayerUpgrade() const {
    return std::ranges::any_of(parts.design.GetPlayerUpgradeDataList(),
                               [&](const PlayerUpgradeData& upgrade) { return CanPay(PlayerPrice(upgrade)); });
}

bool Upgrades::HasAnyAvailableWorkerUpgrade() const {
    return std::ranges::any_of(parts.design.GetWorkerUpgradeDataList(),
                               [&](const WorkerUpgradeData* upgrade) { return CanPay(WorkerPrice(*upgrade)); });
}

bool Upgrades::HasAnyAvailableWeaponUpgrade() const {
    return std::ranges::any_of(parts.design.GetWeaponDataList(),
                               [&](const WeaponData& weapon) { return CanPay(WeaponPrice(weapon.ID)); });
}

// An empty price fails silently, as there is nothing to buy. The toast is only for a price that
// exists but that the player can't afford, so the orders are all checked before the first one is
// spent.
bool Upgrades::TrySpend(const std::optional<Price>& price) {
    const auto orders = price ? parts.design.TryCreateCurrencyOrders(price->gold, price->specialOre) : std::nullopt;
    if (!orders) return false;
    if (std::ranges::all_of(*orders, [&](const ItemOrder& order) { return trade.CanConsume(order); }))
        return trade.TrySpendCurrencyOrders(*orders);
    parts.ui.Open(std::make_shared<ToastMessageUIModel>("UI_TEXT_NOT_ENOUGH_CURRENCY"_text, std::vector<TextValue>(),
                                                        ToastMessageAnimationType::FadeUpOut));
    return false;
}

bool Upgrades::TryPlayerUpgrade(PlayerUpgradeType type) {
    // Sent before any check, so it reports the attempt even if the purchase then fails.
    parts.order.SendInGameEvent(UIEvent(UIEventType::UpgradePlayer));
    const PlayerUpgradeData* upgrade = parts.design.GetPlayerUpgradeData(type);
    if (!upgrade || !TrySpend(PlayerPrice(*upgrade))) return false;
    // The level must go up before the next two steps: the report reads the new level from the
    // save, and the player is told to apply a state that has changed.
    parts.user.AddPlayerUpgradeLevel(type);
    parts.reports.TrackPlayerUpgrade(type, parts.user.GetPlayerUpgradeLevel(type));
    if (parts.world.Player) parts.world.Player->ApplyUpgradeState();
    parts.haptics.PlayHaptic(HapticParam::ForceMedium());
    return true;
}

bool Upgrades::TryWorkerUpgrade(PlaceType worker) {
    parts.order.SendInGameEvent(UIEvent(UIEventType::UpgradeWorker));
    const WorkerUpgradeData* upgrade = parts.design.GetWorkerUpgradeData(worker);
    // The order matters: the price needs the row, and the level is raised only after the payment
    // went through.
    if (!upgrade || !TrySpend(WorkerPrice(*upgrade)) || !TryApplyWorkerUpgrade(worker)) return false;
    parts.haptics.PlayHaptic(HapticParam::ForceMedium());
    return true;
}

// The reference is tested again after the wait, because the worker or facility may be gone by the
// time the menu closes. The UI service is held by reference and must outlast the task.
template <class Learner> static Task<> ShowAgain(Ref<Learner> learner, const UIService& ui, UIType menu) {
    co_await Until([&ui, menu] { return !ui.IsOpen(menu); });
    if (learner) learner->PlayUpgradeFx();
}

// Now, and again when the menu no longer covers it.
template <class Learner> static void ShowUpgrade(Learner* learner, const InGameParts& parts, UIType menu) {
    // Nothing to show is not a failure: the level has already been raised in the save when this is
    // called.
    if (!learner) return;
    learner->ApplyUpgradeState();
    learner->PlayUpgradeFx();
    // If the menu isn't open, the effect has been seen and is not repeated.
    if (parts.ui.IsOpen(menu)) parts.scene.Run(ShowAgain(Ref<Learner>(learner), parts.ui, menu));
}

// The command changes the save and can refuse. The report and the effect follow only when it has
// worked, so that both see the new level.
bool Upgrades::TryApplyWorkerUpgrade(PlaceType worker) {
    if (!UpgradeWorkerCommand(worker).ApplyTo(parts.user, parts.design)) return false;
    parts.reports.TrackWorkerUpgrade(worker, parts.user.GetWorkerUpgradeLevel(worker));
    ShowUpgrade(parts.world.FindWorker(worker), parts, UIType::PopupWorkerUpgradeUI);
    return true;
}

bool Upgrades::TryFacilityUpgrade(PlaceType place, FacilityUpgradeType type) {
    parts.order.SendInGameEvent(UIEvent(UIEventType::UpgradeFacility));
    // The number of the upgrade type is also the ID of its row.
    const FacilityUpgradeData* upgrade = parts.design.GetFacilityUpgradeData(static_cast<int>(type));
    // The upgrade must belong to the kind of facility that stands at this place, so one meant for
    // a training dummy can't be bought for an ore stand.
    if (!upgrade || upgrade->FacilityType != GetFacilityType(place) ||
        !parts.user.IsConditionSatisfied(upgrade->ConditionType, upgrade->ConditionValue))
        return false;
    const int level = parts.user.GetFacilityUpgradeLevel(place, type);
    std::optional<Price> price = StepPrice(parts.design.TryGetFacilityUpgradeLevelData(type, level),
                                           parts.design.TryGetFacilityUpgradeLevelData(type, level + 1));
    // Only a price that exists is replaced, so being free doesn't lead past the last level. A free
    // upgrade still goes through TrySpend like a paid one.
    if (price && parts.user.IsFreeFacilityUpgrade(place)) price = Price();
    if (!TrySpend(price) || !TryApplyFacilityUpgrade(place, type)) return false;
    parts.haptics.PlayHaptic(HapticParam::ForceMedium());
    return true;
}

bool Upgrades::TryApplyFacilityUpgrade(PlaceType place, FacilityUpgradeType type) {
    if (!UpgradeFacilityCommand::Improve(place, type, parts.user, parts.design)) return false;
    parts.reports.TrackFurnitureUpgrade(type, parts.user.GetFacilityUpgradeLevel(place, type));
    // The place may hold a stand or a dummy. Both are tried, and ShowUpgrade passes over the one
    // that isn't found.
    ShowUpgrade(parts.world.FindFurniture<DisplayStand>(place), parts, UIType::PopupFacilityUpgradeUI);
    ShowUpgrade(parts.world.FindFurniture<TrainingDummy>(place), parts, UIType::PopupFacilityUpgradeUI);
    return true;
}

bool Upgrades::TryWeaponUpgrade(int weaponID) {
    parts.order.SendInGameEvent(UIEvent(UIEventType::UpgradeEquipment));
    // WeaponPrice already covers the workbench, a missing row and the last step, so no further
    // check is needed before the step is raised.
    if (!TrySpend(WeaponPrice(weaponID))) return false;
    parts.user.AddWeaponUpgradeStep(weaponID);
    parts.reports.TrackWeaponUpgrade(weaponID, parts.user.GetWeaponUpgradeStep(weaponID));
    return true;
}

// Other than everywhere else, the row of a tool's next level says what that level costs.
bool Upgrades::TryUpgradeDiggingPower(int toolID) {
    parts.order.SendInGameEvent(UIEvent(UIEventType::UpgradeMineTool));
    const auto* next =
        parts.design.TryGetMineToolDiggingPowerData(toolID, parts.user.GetMineToolDiggingPowerLevel(toolID) + 1);
    // Passing the next row twice makes StepPrice read the cost from it: going from level 2 to 3
    // costs what row 3 says. On the last level it is null, and the price is empty. A locked tool
    // is turned down before TrySpend, so it neither costs anything nor brings up the toast.
    if (!parts.user.IsMineToolUnlocked(toolID) || !TrySpend(StepPrice(next, next))) return false;
    parts.user.AddMineToolDiggingPowerLevel(toolID);
    return true;
}

bool Upgrades::TryUpgradeDiggingSpeed(int toolID) {
    parts.order.SendInGameEvent(UIEvent(UIEventType::UpgradeMineTool));
    // Speed has its own level and its own table, so raising it leaves the digging power as it was.
    // The cost again comes from the row of the level to be reached.
    const auto* next =
        parts.design.TryGetMineToolDiggingSpeedData(toolID, parts.user.GetMineToolDiggingSpeedLevel(toolID) + 1);
    if (!parts.user.IsMineToolUnlocked(toolID) || !TrySpend(StepPrice(next, next))) return false;
    parts.user.AddMineToolDiggingSpeedLevel(toolID);
    return true;
}

bool Upgrades::TryUpgradeDynamite(DynamiteUpgradeType type) {
    parts.order.SendInGameEvent(UIEvent(UIEventType::UpgradeDynamite));
    const int level = parts.user.GetDynamiteUpgradeLevel(type);
    // Here the cost is in the row of the present level again. There is no condition to fulfil:
    // what can stop the purchase is a missing row, the last level or too little money.
    if (!TrySpend(StepPrice(parts.design.TryGetDynamiteUpgradeLevelData(type, level),
                            parts.design.TryGetDynamiteUpgradeLevelData(type, level + 1))))
        return false;
    parts.user.AddDynamiteUpgradeLevel(type);
    return true;
}
