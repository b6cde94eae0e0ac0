/*
 * Fills one slot of the upgrade list from a row of the upgrade table, the player's saved level and
 * the level table. The shared LevelUpgradeSlot does the showing.
 */
#include "screens/PlayerUpgradeSlotUI.h"

#include "data/tables/PlayerUpgradeData.h"
#include "data/tables/PlayerUpgradeLevelData.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"

static const Registered<PlayerUpgradeSlotUI> registeredPlayerUpgradeSlotUI;

void PlayerUpgradeSlotUI::Open(const PlayerUpgradeData& upgrade, std::function<bool()> tryUpgrade) {
    const auto& resources = Service<ResourceService>();
    SetID(upgrade.ID, ToText(upgrade.PlayerUpgradeType));
    SetRequest(std::move(tryUpgrade));
    SetLockState(upgrade.ConditionType, upgrade.ConditionValue);

    const int level = Service<UserCacheService>().GetPlayerUpgradeLevel(upgrade.PlayerUpgradeType);
    // Hands over the rows of the present level and of the one after it: at level 5, rows 5 and 6.
    // Values are written with at most two decimals, so 1.5 stays 1.5 and 2 has no point.
    SetOpenState(upgrade, resources.GetSprite("PlayerUpgradeIcon", upgrade.Icon),
                 resources.TryGetPlayerUpgradeLevelData(upgrade.ID, level),
                 resources.TryGetPlayerUpgradeLevelData(upgrade.ID, level + 1),
                 [](float value) { return TextValue(value).Write("0.##"); });
}
