#include "ingame/Upgrades.h"

#include <algorithm>

#include "data/ConstantValue.h"
#include "data/DesignData.h"
#include "data/FacilityUpgradeData.h"
#include "data/FacilityUpgradeLevelData.h"
#include "data/PlayerUpgradeData.h"
#include "data/PlayerUpgradeLevelData.h"
#include "data/WeaponData.h"
#include "data/WeaponUpgradeData.h"
#include "data/WorkerUpgradeData.h"
#include "data/WorkerUpgradeLevelData.h"
#include "ingame/BrannicManager.h"
#include "ingame/TradeOrders.h"
#include "ingame/contract/GuidanceEvents.h"
#include "ingame/contract/InGameOrder.h"
#include "save/UserCacheService.h"
#include "shell/HapticService.h"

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
    int levels = 0;
    for (const FacilityUpgradeData* upgrade : upgrades)
        levels += std::max(0, parts.user.GetFacilityUpgradeLevel(place, upgrade->FacilityUpgradeType));
    int state = 0;
    for (const FacilityUpgradeData* upgrade : upgrades)
        for (int i = 0; i < std::ssize(upgrade->VisualChangeLevel); ++i)
            if (levels >= upgrade->VisualChangeLevel[i]) state = std::max(state, i + 1);
    return state;
}

float Upgrades::GetMakingTime(ProductType productType) const {
    const auto* row = parts.design.TryGetWeaponUpgradeData(ConstantValue::EquipID(productType),
                                                           parts.user.GetEquipmentStep(productType));
    return row ? row->CraftingTime : 0;
}

bool Upgrades::CanPay(int gold, int specialOre) const {
    return parts.user.GetGold() >= gold && parts.user.GetSpecialOre() >= specialOre;
}

bool Upgrades::HasAnyAvailablePlayerUpgrade() const {
    return std::ranges::any_of(parts.design.GetPlayerUpgradeDataList(), [&](const PlayerUpgradeData& upgrade) {
        if (!parts.user.IsConditionSatisfied(upgrade.ConditionType, upgrade.ConditionValue)) return false;
        const int level = parts.user.GetPlayerUpgradeLevel(upgrade.PlayerUpgradeType);
        const auto* now = parts.design.TryGetPlayerUpgradeLevelData(upgrade.ID, level);
        return now && parts.design.TryGetPlayerUpgradeLevelData(upgrade.ID, level + 1) &&
               CanPay(now->Cost, now->CostSP);
    });
}

bool Upgrades::HasAnyAvailableWorkerUpgrade() const {
    return std::ranges::any_of(parts.design.GetWorkerUpgradeDataList(), [&](const WorkerUpgradeData* upgrade) {
        if (!parts.user.IsConditionSatisfied(upgrade->ConditionType, upgrade->ConditionValue)) return false;
        const int level = parts.user.GetWorkerUpgradeLevel(upgrade->PlaceType);
        const auto* now = parts.design.TryGetWorkerUpgradeLevelData(upgrade->ID, level);
        return now && parts.design.TryGetWorkerUpgradeLevelData(upgrade->ID, level + 1) &&
               CanPay(now->Cost, now->CostSP);
    });
}

// The forge of a weapon; its ID counts like the places do.
static PlaceType GetWeaponWorkbenchPlaceType(int weaponID) {
    return weaponID >= 1 && weaponID <= 3 ? static_cast<PlaceType>(weaponID) : PlaceType::None;
}

bool Upgrades::HasAnyAvailableWeaponUpgrade() const {
    return std::ranges::any_of(parts.design.GetWeaponDataList(), [&](const WeaponData& weapon) {
        const PlaceType forge = GetWeaponWorkbenchPlaceType(weapon.ID);
        if (forge == PlaceType::None || parts.user.GetPlace(forge) != 1) return false;
        const int step = parts.user.GetWeaponUpgradeStep(weapon.ID);
        const auto* now = parts.design.TryGetWeaponUpgradeData(weapon.ID, step);
        return now && parts.design.TryGetWeaponUpgradeData(weapon.ID, step + 1) && CanPay(now->UpgradeCost, 0);
    });
}

bool Upgrades::TrySpend(int gold, int specialOre) {
    const auto orders = parts.design.TryCreateCurrencyOrders(gold, specialOre);
    return orders && std::ranges::all_of(*orders, [&](const ItemOrder& order) { return trade.CanConsume(order); }) &&
           trade.TrySpendCurrencyOrders(*orders);
}

bool Upgrades::TryPlayerUpgrade(PlayerUpgradeType type) {
    parts.order.SendInGameEvent(UIEvent(UIEventType::UpgradePlayer));
    const PlayerUpgradeData* upgrade = parts.design.GetPlayerUpgradeData(type);
    if (!upgrade || !parts.user.IsConditionSatisfied(upgrade->ConditionType, upgrade->ConditionValue)) return false;
    const int level = parts.user.GetPlayerUpgradeLevel(type);
    const auto* now = parts.design.TryGetPlayerUpgradeLevelData(upgrade->ID, level);
    if (!now || !parts.design.TryGetPlayerUpgradeLevelData(upgrade->ID, level + 1)) return false;
    if (!TrySpend(now->Cost, now->CostSP)) return false;
    parts.user.AddPlayerUpgradeLevel(type);
    if (parts.world.Player) parts.world.Player->ApplyUpgradeState();
    parts.haptics.PlayHaptic(HapticParam::ForceMedium());
    return true;
}

bool Upgrades::TryWeaponUpgrade(int weaponID) {
    parts.order.SendInGameEvent(UIEvent(UIEventType::UpgradeEquipment));
    const int step = parts.user.GetWeaponUpgradeStep(weaponID);
    const auto* now = parts.design.TryGetWeaponUpgradeData(weaponID, step);
    if (!now || !parts.design.TryGetWeaponUpgradeData(weaponID, step + 1) || !TrySpend(now->UpgradeCost, 0))
        return false;
    parts.user.AddWeaponUpgradeStep(weaponID);
    return true;
}
