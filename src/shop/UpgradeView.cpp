/*
 * Tells whether a facility still has an upgrade to buy, from the design tables and the player's
 * saved levels.
 */
#include "shop/UpgradeView.h"

#include <algorithm>

#include "data/names/PlaceType.h"
#include "data/tables/FacilityUpgradeData.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"

static const Registered<UpgradeView> registeredUpgradeView;

void UpgradeView::Authored(Fields& field) {
    FadingView::Authored(field);
    field("upgradeButton", upgradeButton, Required);
    field("allBought", allBought, Required);
}

// A type counts if the tables hold the level after the saved one: at level 3, level 4 is looked
// up. One such type is enough, and an empty list gives false.
bool UpgradeView::HasUpgradeLeft(PlaceType facility) const {
    const auto& design = Service<ResourceService>();
    const auto& user = Service<UserCacheService>();
    const auto hasNext = [&](const FacilityUpgradeData* upgrade) {
        const FacilityUpgradeType type = upgrade->FacilityUpgradeType;
        return design.TryGetFacilityUpgradeLevelData(type, user.GetFacilityUpgradeLevel(facility, type) + 1);
    };
    return std::ranges::any_of(design.GetFacilityUpgradeDataList(GetFacilityType(facility)), hasNext);
}
