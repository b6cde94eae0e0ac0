#pragma once
#include "guide/InGameShortcuts.h"

class InGameCondition;

// What a quest's card says and does if content does not: both follow from what the quest asks for.
struct GuideQuestShortcutResolver {
    static InGameShortcuts CreateDefaultShortcuts(const InGameCondition* condition);  // may be empty
    static std::string GetDefaultTitleKey(const InGameCondition* condition);          // of a text; may be empty

    // What he should buy in the menu that the shortcut opens, by UpgradeSlot::ID; 0: anything, or there is no menu.
    static int GetUpgradeID(const InGameCondition* condition);
};
