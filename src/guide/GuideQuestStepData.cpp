#include "guide/GuideQuestStepData.h"

#include <algorithm>

#include "contract/GameNouns.h"
#include "guide/GuideQuestShortcutResolver.h"

static const Registered<GuideQuestDataGroupSO> registeredGuideQuestDataGroupSO;

void GuideQuestReward::Authored(Fields& field) {
    field("_gold", gold);
    field("_specialOre", specialOre);
    field("_exp", exp);
    for (int* amount : {&gold, &specialOre, &exp}) *amount = std::max(*amount, 0);
}

void GuideQuestStepData::Authored(Fields& field) {
    field.ReadElsewhere("summary");
    field("overrideTitleKey", titleKey, AText);
    field("condition", condition);
    field.Need(condition != nullptr, "a quest needs one");
    field("reward", reward);
    field("rewardID", rewardID, AReward);
    field("shortcutDirect", shortcutDirect);
    field("overrideShortcuts", shortcuts);
    if (titleKey.empty()) titleKey = GuideQuestShortcutResolver::GetDefaultTitleKey(condition.get());
    if (shortcuts.empty()) shortcuts = GuideQuestShortcutResolver::CreateDefaultShortcuts(condition.get());
}

void GuideQuestStepEntry::Authored(Fields& field) {
    field("step", step, Required, From(1));
    field("isDisabled", isDisabled);
    field("data", data);
}

const GuideQuestStepData* GuideQuestDataGroupSO::TryGet(int step) const {
    const auto found = std::find_if(steps.rbegin(), steps.rend(), [&](const GuideQuestStepEntry& entry) {
        return entry.step == step && !entry.isDisabled;
    });
    return found == steps.rend() ? nullptr : &found->data;
}
