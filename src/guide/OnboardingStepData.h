#pragma once
#include "ingame/contract/InGameCommand.h"
#include "ingame/contract/InGameCondition.h"
#include "ingame/contract/InGameEvent.h"

NAMED_ENUM(OnboardingStepType, Standard = 0, DelayOnly = 1, CommandOnly = 2);

// One thing that a new player learns.
struct OnboardingStepData {
    void Authored(Fields& field);

    OnboardingStepType type = OnboardingStepType::Standard;
    bool disableInitStep = false;  // a restart can't go on here, but begins with an earlier step
    bool enableAnalytics = true;
    std::shared_ptr<const InGameCondition> skipCondition = {};
    float delaySeconds = 1;                  // of a DelayOnly
    std::vector<NextCommand> commands = {};  // of a CommandOnly
    std::vector<NextCommand> startCommands = {};
    std::shared_ptr<const InGameEvent> requireEvent = {};
    int eventTargetCount = 1;
    std::vector<NextCommand> completeCommands = {};  // not if it was skipped
};

// "Data/OnboardingStepDataGroup.asset": the steps of the onboarding by number, from 1. A number that is missing ends
// it.
struct OnboardingStepDataGroupSO {
    void Authored(Fields& field);
    const OnboardingStepData* TryGetMain(int step) const;

    struct StepEntry {
        void Authored(Fields& field);
        int step = 0;
        bool isDisabled = false;
        OnboardingStepData data;
    };
    std::vector<StepEntry> mainSteps;
};
