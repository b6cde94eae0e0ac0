#pragma once
#include "contract/InGameCommand.h"
#include "contract/InGameCondition.h"
#include "contract/InGameEvent.h"

NAMED_ENUM(OnboardingStepType, Standard = 0, DelayOnly = 1, CommandOnly = 2);

// One thing that a new player learns.
struct OnboardingStepData {
    void Authored(Fields& field);
    bool IsSkippedBy(const InGameConditionContext& player) const;  // when it would begin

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

struct OnboardingStepEntry {
    void Authored(Fields& field);

    int step = 0;  // from 1; a number that is missing ends the row
    bool isDisabled = false;
    OnboardingStepData data = {};
};

// A row of steps that runs beside the main ones, and waits for a moment of its own: the first broken dummy, say.
struct OnboardingSubStepDataSO {
    void Authored(Fields& field);

    std::string subStepKey;  // saves know it by this name
    std::vector<OnboardingStepEntry> steps = {};
};

// "Data/OnboardingStepDataGroup.asset": all that a new player is taught.
struct OnboardingStepDataGroupSO {
    void Authored(Fields& field);

    std::vector<OnboardingStepEntry> mainSteps;
    std::vector<std::string> subStepTracks;  // keys of OnboardingSubStepDataSO, without ".asset"
};
