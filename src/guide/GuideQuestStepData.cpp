/*
 * Reads the authored quests and looks one up by its number. A quest reads its condition first,
 * because the title and the shortcuts that content leaves out are derived from it. TryGet hands
 * out a pointer into the list, so it holds only as long as the list stays unchanged.
 */
#include "guide/GuideQuestStepData.h"

#include <algorithm>

#include "contract/GameNouns.h"
#include "guide/GuideQuestShortcutResolver.h"
#include "kit/FieldLimits.h"

static const Registered<GuideQuestDataGroupSO> registeredGuideQuestDataGroupSO;

void GuideQuestReward::Authored(Fields& field) {
    AtLeast(field, "_gold", gold, 0);
    AtLeast(field, "_specialOre", specialOre, 0);
    AtLeast(field, "_exp", exp, 0);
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
    field("isDisabled", isDisabled);
    // Only an enabled entry is held to Once, so a disabled one can keep the number of the entry
    // that replaces it.
    if (isDisabled)
        field("step", step, Required, From(1));
    else
        field("step", step, Required, From(1), Once);
    field("data", data);
}

const GuideQuestStepData* GuideQuestDataGroupSO::TryGet(int step) const {
    // Searched from the back: of two enabled entries with step 3 the second is found, but if that
    // one is disabled, the first.
    const auto found = std::find_if(steps.rbegin(), steps.rend(), [&](const GuideQuestStepEntry& entry) {
        return entry.step == step && !entry.isDisabled;
    });
    return found == steps.rend() ? nullptr : &found->data;
}
