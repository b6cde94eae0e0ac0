/*
 * Swaps a fixed list of fields between the save and the state kept here, and touches no others.
 * After one call `progress` holds the old values, which the next call puts back.
 */
#include "devtools/RuntimeOnboardingJumpState.h"

void RuntimeOnboardingJumpState::Apply(UserDataRuntime& data) {
    // A field that the jump shall change as well needs a line of its own below.
    const auto exchange = [&](auto UserDataRuntime::*part) { std::swap(data.*part, progress.*part); };
    exchange(&UserDataRuntime::onboardingMainStep);
    exchange(&UserDataRuntime::onboardingMainStepProgressCount);
    exchange(&UserDataRuntime::exp);
    exchange(&UserDataRuntime::places);
    exchange(&UserDataRuntime::contentsUnlock);
    exchange(&UserDataRuntime::workerUpgradeByPlace);
    exchange(&UserDataRuntime::facilityUpgrade);
    exchange(&UserDataRuntime::unlockedMineToolIDs);
    exchange(&UserDataRuntime::equippedMineToolID);
    exchange(&UserDataRuntime::activeOnboardingSubSteps);
    exchange(&UserDataRuntime::completedOnboardingSubSteps);
    exchange(&UserDataRuntime::onboardingSubStepProgress);
}
