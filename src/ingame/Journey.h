#pragma once
#include "guide/GuideQuestStepData.h"
#include "guide/OnboardingStepData.h"
#include "guide/UnlockBeaconData.h"
#include "ingame/TownPlan.h"

class DesignData;
class Glossary;

// All that is authored about a player's way, from his first step to the last pad.
struct Journey {
    // Whoever checks its files has a glossary, and gets what can be read.
    static Journey Load(Glossary* glossary = nullptr);

    OnboardingStepDataGroupSO onboarding;
    std::vector<OnboardingSubStepDataSO> tracks;  // as `onboarding` names them
    std::vector<std::string> missingTracks;       // which it names, too
    UnlockBeaconDataGroupSO pads;
    ConditionalUnlockDataGroupSO standalone, byLevel;
    GuideQuestDataGroupSO quests;
    TownPlan::Layout town;

    // What names in commands, conditions and events may stand for. All must outlive the answers. Without a journey, as
    // its files are damaged, everything may be.
    static void Explain(Glossary& glossary, const Journey* journey, const DesignData& design);

    // Names workers who could not work: a skill of their kind ("LoadWorkerCarryCapacity") has no row for them.
    std::vector<std::string> FindUntaught(const DesignData& design) const;

    // Names all that no player could ever reach: pads, steps, quests, rooms, tools, screens.
    std::vector<std::string> FindUnreachable(const DesignData& design) const;
};
