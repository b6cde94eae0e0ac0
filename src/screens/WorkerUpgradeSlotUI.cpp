/*
 * Fills one slot of the worker upgrades: its ID and request, its lock, the weapon badge and the
 * values of the present and the next level. Open does all of this anew on each call, because a
 * list cell can show a different upgrade than before. LevelUpgradeSlot does the rest of the
 * display through SetLockState and SetOpenState.
 */
#include "screens/WorkerUpgradeSlotUI.h"

#include <algorithm>

#include "data/ResourceKey.h"
#include "data/tables/WorkerUpgradeData.h"
#include "data/tables/WorkerUpgradeLevelData.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"

static const Registered<WorkerUpgradeSlotUI> registeredWorkerUpgradeSlotUI;

void WorkerUpgradeSlotUI::Authored(Fields& field) {
    // Without this call the fields of the base slot would stay unbound.
    LevelUpgradeSlot::Authored(field);
    field("goItemBadge", goItemBadge, Required);
    field("imgItemBadge", imgItemBadge, Required);
    field("iconItemSword", iconItemSword, Required, AnIcon);
    field("iconItemAxe", iconItemAxe, Required, AnIcon);
    field("iconItemHammer", iconItemHammer, Required, AnIcon);
}

void WorkerUpgradeSlotUI::Open(const WorkerUpgradeData& upgrade, std::function<bool()> tryUpgrade) {
    const auto& resources = Service<ResourceService>();
    SetID(upgrade.ID, ToText(upgrade.PlaceType));
    SetRequest(std::move(tryUpgrade));
    SetLockState(upgrade.ConditionType, upgrade.ConditionValue);
    switch (upgrade.PlaceType) {
        case PlaceType::Worker_Sword: ShowBadge(iconItemSword); break;
        case PlaceType::Worker_Axe: ShowBadge(iconItemAxe); break;
        case PlaceType::Worker_Hammer: ShowBadge(iconItemHammer); break;
        // The empty name hides the badge that an earlier upgrade may have left in this cell.
        default: ShowBadge("");
    }

    const int level = Service<UserCacheService>().GetWorkerUpgradeLevel(upgrade.PlaceType);
    const bool isRate = upgrade.WorkerUpgradeType == WorkerUpgradeType::CraftWorkerCraftTimeRate;
    // At level 4 these are rows 4 and 5. Both go on unchanged; unlike in WorkbenchSlotUI, no price
    // is moved from the next row into the present one.
    SetOpenState(upgrade, ResourceService::GetSprite(ResourceKey::GetWorkerUpgradeIcon(upgrade.Icon)),
                 resources.TryGetWorkerUpgradeLevelData(upgrade.ID, level),
                 resources.TryGetWorkerUpgradeLevelData(upgrade.ID, level + 1), [isRate](float value) {
                     // A rate of 0.25 becomes 25%, and 1.4 is held at 100%. Other kinds of upgrade
                     // show their plain number, with no limit.
                     return isRate ? TextValue(std::clamp(value, 0.0f, 1.0f) * 100).Write("0.#") + "%"
                                   : TextValue(value).Write("0.##");
                 });
}

void WorkerUpgradeSlotUI::ShowBadge(const std::string& icon) {
    goItemBadge->SetActive(!icon.empty());
    imgItemBadge->icon = icon;
}
