#include "data/LocalizeTextKeyHelper.h"

#include <stdexcept>

#include "data/names/ConditionType.h"
#include "data/names/DynamiteUpgradeType.h"
#include "data/names/MineToolType.h"
#include "data/names/ProductType.h"
#include "engine/ui/CodeTexts.h"

std::string LocalizeTextKeyHelper::GetUnlockConditionKey(ConditionType condition) {
    switch (condition) {
        case ConditionType::MineralCount: return "UI_TEXT_UNLOCK_CONDITION_MINERAL_COUNT"_text1;
        case ConditionType::PlayerUpgradeOnboarding: return "UI_TEXT_UNLOCK_CONDITION_PLAYER_UPGRADE_ONBOARDING"_text1;
        case ConditionType::CashierWorkerCount: return "UI_TEXT_UNLOCK_CONDITION_CASHIER_WORKER_COUNT"_text1;
        case ConditionType::DisplayWorkerCount: return "UI_TEXT_UNLOCK_CONDITION_DISPLAY_WORKER_COUNT"_text1;
        case ConditionType::LoadWorkerCount: return "UI_TEXT_UNLOCK_CONDITION_LOAD_WORKER_COUNT"_text1;
        case ConditionType::CraftWorkerCount: return "UI_TEXT_UNLOCK_CONDITION_CRAFT_WORKER_COUNT"_text1;
        case ConditionType::RepairerWorkerCount: return "UI_TEXT_UNLOCK_CONDITION_REPAIR_WORKER_COUNT"_text1;
        case ConditionType::None:
        case ConditionType::MainOnboarding: break;  // whoever waits for these is told elsewhere
    }
    return "";
}

std::string LocalizeTextKeyHelper::GetDynamiteUpgradeTypeKey(DynamiteUpgradeType upgradeType) {
    switch (upgradeType) {
        case DynamiteUpgradeType::ExplodeRange: return "UI_TEXT_UPGRADE_EXPLOSION_RANGE"_text;
        case DynamiteUpgradeType::ExplodeDamage: return "UI_TEXT_UPGRADE_EXPLOSION_DAMAGE"_text;
        case DynamiteUpgradeType::StockCapacity: return "UI_TEXT_UPGRADE_STORAGE_CAPACITY"_text;
        case DynamiteUpgradeType::ProductionInterval: return "UI_TEXT_UPGRADE_PRODUCTION_CYCLE"_text;
        default: throw std::out_of_range("upgradeType: " + ToText(upgradeType) + " has no name");
    }
}

std::string LocalizeTextKeyHelper::GetMineToolTypeKey(MineToolType toolType) {
    switch (toolType) {
        case MineToolType::Pickaxe: return "UI_TEXT_MINE_TOOL_PICKAXE"_text;
        case MineToolType::Hammer: return "UI_TEXT_MINE_TOOL_HAMMER"_text;
        case MineToolType::Drill: return "UI_TEXT_MINE_TOOL_DRILL"_text;
        default: throw std::out_of_range("toolType: " + ToText(toolType) + " has no name");
    }
}

std::string LocalizeTextKeyHelper::GetWeaponNameKey(ProductType productType) {
    switch (productType) {
        case ProductType::Sword: return "UI_TEXT_WEAPON_SWORD"_text;
        case ProductType::Axe: return "UI_TEXT_WEAPON_AXE"_text;
        case ProductType::Hammer: return "UI_TEXT_WEAPON_HAMMER"_text;
        default: throw std::out_of_range("productType: " + ToText(productType) + " has no name");
    }
}
