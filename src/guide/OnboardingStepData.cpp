#include "guide/OnboardingStepData.h"

void OnboardingStepData::Authored(Fields& field) {
    field.ReadElsewhere("summary");
    field("type", type);
    field("disableInitStep", disableInitStep);
    field("enableAnalytics", enableAnalytics);
    field("skipCondition", skipCondition);
    field("delaySeconds", delaySeconds);
    field("commands", commands);
    field("startCommands", startCommands);
    field("requireEvent", requireEvent);
    field("eventTargetCount", eventTargetCount);
    field("completeCommands", completeCommands);
}

void OnboardingStepDataGroupSO::StepEntry::Authored(Fields& field) {
    field("step", step);
    field("isDisabled", isDisabled);
    field("data", data);
}

void OnboardingStepDataGroupSO::Authored(Fields& field) {
    field("mainSteps", mainSteps);
    for (const char* other : {"subStepTracks", "onboardingDataVersion", "lastSavedAtUtc"}) field.ReadElsewhere(other);
}

// Of two with the same number, the later one counts.
const OnboardingStepData* OnboardingStepDataGroupSO::TryGetMain(int step) const {
    const OnboardingStepData* found = nullptr;
    for (const StepEntry& entry : mainSteps)
        if (entry.step == step && !entry.isDisabled) found = &entry.data;
    return found;
}
