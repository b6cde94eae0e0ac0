#pragma once
#include "guide/InGameShortcuts.h"

class InGameCondition;

// What a quest's card says and does if content does not: both follow from what the quest asks for.
struct GuideQuestShortcutResolver {
    static InGameShortcuts CreateDefaultShortcuts(const InGameCondition* condition);  // may be empty
    static std::string GetDefaultTitleKey(const InGameCondition* condition);          // of a text; may be empty

    // The marker of what he should buy in a menu of upgrades; empty: anything, or nothing.
    static std::string GetOfferKey(const InGameCondition* condition);
};
