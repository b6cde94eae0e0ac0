#include "data/LocalizeTextKeyHelper.h"

#include <stdexcept>

#include "data/names/ConditionType.h"
#include "data/names/DynamiteUpgradeType.h"
#include "data/names/MineToolType.h"
#include "data/names/ProductType.h"

std::string LocalizeTextKeyHelper::GetUnlockConditionKey(ConditionType condition) {
    switch (condition) {
        case ConditionType::MineralCount: return "UI_TEXT_UNLOCK_CONDITION_MINERAL_COUNT";
        case ConditionType::PlayerUpgradeOnboarding: return "UI_TEXT_UNLOCK_CONDITION_PLAYER_UPGRADE_ONBOARDING";
        case ConditionType::CashierWorkerCount: return "UI_TEXT_UNLOCK_CONDITION_CASHIER_WORKER_COUNT";
        case ConditionType::DisplayWorkerCount: return "UI_TEXT_UNLOCK_CONDITION_DISPLAY_WORKER_COUNT";
        case ConditionType::LoadWorkerCount: return "UI_TEXT_UNLOCK_CONDITION_LOAD_WORKER_COUNT";
        case ConditionType::CraftWorkerCount: return "UI_TEXT_UNLOCK_CONDITION_CRAFT_WORKER_COUNT";
        case ConditionType::RepairerWorkerCount: return "UI_TEXT_UNLOCK_CONDITION_REPAIR_WORKER_COUNT";
        default: return "";
    }
}

std::string LocalizeTextKeyHelper::GetDynamiteUpgradeTypeKey(DynamiteUpgradeType upgradeType) {
    switch (upgradeType) {
        case DynamiteUpgradeType::ExplodeRange: return "UI_TEXT_UPGRADE_EXPLOSION_RANGE";
        case DynamiteUpgradeType::ExplodeDamage: return "UI_TEXT_UPGRADE_EXPLOSION_DAMAGE";
        case DynamiteUpgradeType::StockCapacity: return "UI_TEXT_UPGRADE_STORAGE_CAPACITY";
        case DynamiteUpgradeType::ProductionInterval: return "UI_TEXT_UPGRADE_PRODUCTION_CYCLE";
        default: throw std::out_of_range("upgradeType: " + ToText(upgradeType) + " has no name");
    }
}

std::string LocalizeTextKeyHelper::GetMineToolTypeKey(MineToolType toolType) {
    switch (toolType) {
        case MineToolType::Pickaxe: return "UI_TEXT_MINE_TOOL_PICKAXE";
        case MineToolType::Hammer: return "UI_TEXT_MINE_TOOL_HAMMER";
        case MineToolType::Drill: return "UI_TEXT_MINE_TOOL_DRILL";
        default: throw std::out_of_range("toolType: " + ToText(toolType) + " has no name");
    }
}

std::string LocalizeTextKeyHelper::GetWeaponNameKey(ProductType productType) {
    switch (productType) {
        case ProductType::Sword: return "UI_TEXT_WEAPON_SWORD";
        case ProductType::Axe: return "UI_TEXT_WEAPON_AXE";
        case ProductType::Hammer: return "UI_TEXT_WEAPON_HAMMER";
        default: throw std::out_of_range("productType: " + ToText(productType) + " has no name");
    }
}
