/*
 * Names the fields that content may set for steps and tracks, with their limits, and decides
 * whether a step is skipped for a player.
 */
#include "guide/OnboardingStepData.h"

#include "contract/InGameConditions.h"

static const Registered<OnboardingStepDataGroupSO> registeredOnboardingStepDataGroupSO;
static const Registered<OnboardingSubStepDataSO> registeredOnboardingSubStepDataSO;

void OnboardingStepData::Authored(Fields& field) {
    field.ReadElsewhere("summary");
    field("type", type);
    field("disableInitStep", disableInitStep);
    field("enableAnalytics", enableAnalytics);
    field("skipCondition", skipCondition);
    field("delaySeconds", delaySeconds, AWhile);
    field("commands", commands);
    field("startCommands", startCommands);
    field("requireEvent", requireEvent);
    // 0 is allowed here, but OnboardingManager raises it to 1, so such a step still waits for one
    // event.
    field("eventTargetCount", eventTargetCount, From(0));
    field("completeCommands", completeCommands);
}

bool OnboardingStepData::IsSkippedBy(const InGameConditionContext& player) const {
    // A NoCondition means that nothing was asked for, so it never skips a step, whatever it would
    // answer itself.
    return skipCondition && !dynamic_cast<const NoCondition*>(skipCondition.get()) &&
           skipCondition->IsSatisfied(player);
}

void OnboardingStepEntry::Authored(Fields& field) {
    // Numbers start at 1 because a restart looks for earlier steps down to 1 and no further.
    field("step", step, Required, From(1));
    field("isDisabled", isDisabled);
    field("data", data);
}

void OnboardingSubStepDataSO::Authored(Fields& field) {
    field("subStepKey", subStepKey, Once.AmongAll("tracks"));
    field.Need(!subStepKey.empty(), "without a name, nobody runs this track");
    field.ReadElsewhere("summary");
    field("steps", steps);
}

void OnboardingStepDataGroupSO::Authored(Fields& field) {
    field("mainSteps", mainSteps);
    field("subStepTracks", subStepTracks, AnAsset.In("", ".asset"));
    for (const char* other : {"onboardingDataVersion", "lastSavedAtUtc"}) field.ReadElsewhere(other);
}
