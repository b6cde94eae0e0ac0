#pragma once
#include "save/UserDataRuntime.h"

// What a jump in the onboarding changes of the save: where the player stands, and what the steps before have left
// there. Purse, stands, rocks and all else stay as they are.
class RuntimeOnboardingJumpState {
public:
    explicit RuntimeOnboardingJumpState(UserDataRuntime progress) : progress(std::move(progress)) {}

    // Keeps what was there before; so, applied once more, it takes the jump back.
    void Apply(UserDataRuntime& data);

private:
    UserDataRuntime progress;
};
