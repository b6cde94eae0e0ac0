#pragma once
#include "engine/FieldNeeds.h"

// What "the gold of the current step" is, from this main step of the onboarding to the next row.
struct OnboardingStepGoldData {
    int StartMainOnboardingStep = 0;
    int Gold = 0;

    int Key() const { return StartMainOnboardingStep; }
    void Columns(auto& column) {
        column("StartMainOnboardingStep", StartMainOnboardingStep);
        column("Gold", Gold, From(0));
    }
};
