#pragma once
#include "devtools/RuntimeOnboardingJumpState.h"
#include "ingame/DeveloperAccess.h"

// Works out what a player has who comes to some step of the onboarding, without playing the steps before it. What each
// command leaves in a save, it says itself.
class RuntimeOnboardingJumpBuilder {
public:
    explicit RuntimeOnboardingJumpBuilder(const DeveloperAccess& game) : game(game) {}

    // Throws if that can't be known. Changes nothing.
    RuntimeOnboardingJumpState Build(int mainStep) const;

private:
    const DeveloperAccess& game;
};
