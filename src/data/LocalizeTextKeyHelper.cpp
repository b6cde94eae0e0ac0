#include "data/LocalizeTextKeyHelper.h"

#include "data/ConditionType.h"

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
