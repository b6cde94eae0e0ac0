/*
 * Fills one upgrade slot for dynamite: identity, purchase callback, name, icon and level data all
 * go to the shared `LevelUpgradeSlot`.
 */
#include "screens/DynamiteUpgradeSlotUI.h"

#include "data/LocalizeTextKeyHelper.h"
#include "data/tables/DynamiteUpgradeData.h"
#include "data/tables/DynamiteUpgradeLevelData.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"

static const Registered<DynamiteUpgradeSlotUI> registeredDynamiteUpgradeSlotUI;

void DynamiteUpgradeSlotUI::Open(const DynamiteUpgradeData& upgrade, std::function<bool()> tryUpgrade) {
    const auto& resources = Service<ResourceService>();
    SetID(static_cast<int>(upgrade.UpgradeType), ToText(upgrade.UpgradeType));
    SetRequest(std::move(tryUpgrade));
    // The level is read from the user cache at the time of the call. At level 3 the slot receives
    // the data of levels 3 and 4, so it can set the present values against the next ones; after a
    // purchase it needs new data to show level 4.
    const int level = Service<UserCacheService>().GetDynamiteUpgradeLevel(upgrade.UpgradeType);
    SetOpenState(UpgradeTexts{.Name = LocalizeTextKeyHelper::GetDynamiteUpgradeTypeKey(upgrade.UpgradeType)},
                 resources.GetSprite("DynamiteUpgradeIcon", upgrade.IconKey),
                 resources.TryGetDynamiteUpgradeLevelData(upgrade.UpgradeType, level),
                 resources.TryGetDynamiteUpgradeLevelData(upgrade.UpgradeType, level + 1),
                 [](float value) { return TextValue(value).Write("0.#"); });
}
