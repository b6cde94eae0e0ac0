/*
 * Fills an upgrade slot for one place: it reads the place's saved level, finds the table rows for
 * that level and the next, and hands them to the base slot together with the callback that tries
 * the purchase.
 */
#include "screens/FacilityUpgradeSlotUI.h"

#include "data/names/PlaceType.h"
#include "data/tables/FacilityUpgradeData.h"
#include "data/tables/FacilityUpgradeLevelData.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"

static const Registered<FacilityUpgradeSlotUI> registeredFacilityUpgradeSlotUI;

void FacilityUpgradeSlotUI::Open(const FacilityUpgradeData& upgrade, PlaceType place, const std::string& icon,
                                 std::function<bool()> tryUpgrade) {
    const auto& resources = Service<ResourceService>();
    const auto& user = Service<UserCacheService>();
    SetID(upgrade.ID, ToText(place));
    SetRequest(std::move(tryUpgrade));
    const int level = user.GetFacilityUpgradeLevel(place, upgrade.FacilityUpgradeType);
    const auto* now = resources.TryGetFacilityUpgradeLevelData(upgrade.FacilityUpgradeType, level);
    // The table row is const, so a free upgrade is shown from a copy with both costs set to zero.
    FacilityUpgradeLevelData gift = now ? *now : FacilityUpgradeLevelData();
    gift.Cost = gift.CostSP = 0;
    // Without a row for the current level null is passed on, even if the upgrade is free.
    SetOpenState(upgrade, icon, now && user.IsFreeFacilityUpgrade(place) ? &gift : now,
                 resources.TryGetFacilityUpgradeLevelData(upgrade.FacilityUpgradeType, level + 1),
                 [](int value) { return std::to_string(value); });
}
