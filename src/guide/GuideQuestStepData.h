#pragma once
#include "contract/InGameCondition.h"
#include "guide/InGameShortcuts.h"

struct GuideQuestReward {
    void Authored(Fields& field);

    int gold = 0;
    int specialOre = 0;
    int exp = 0;
};

// One thing that the player is asked to do. What its card says, and where a press on it leads, follow from the
// condition unless content says it.
struct GuideQuestStepData {
    void Authored(Fields& field);

    std::string titleKey;  // of a text
    std::shared_ptr<const InGameCondition> condition;
    GuideQuestReward reward;
    int rewardID = 0;             // what he gets beside it, a row of ReceiveData; 0: nothing
    bool shortcutDirect = false;  // see InGameShortcut::Guide
    InGameShortcuts shortcuts;
};

struct GuideQuestStepEntry {
    void Authored(Fields& field);

    int step = 0;  // from 1; a number that is missing ends the row
    bool isDisabled = false;
    GuideQuestStepData data = {};
};

// "Data/GuideQuestDataGroup.asset": all quests.
struct GuideQuestDataGroupSO {
    void Authored(Fields& field) { field("_steps", steps); }
    const GuideQuestStepData* TryGet(int step) const;  // of two with the same number, the later one

    std::vector<GuideQuestStepEntry> steps;
};
