#pragma once
#include "engine/Task.h"

// Spreads work over frames: so many new things in each, or twice as many if they only come from a pool.
class FrameBudget {
public:
    explicit FrameBudget(int perFrame) : perFrame(perFrame) {}  // 0: all at once

    // To be awaited after each thing.
    Wait Spend(bool wasPooled) {
        const bool isLeft = perFrame <= 0 || ++spent < (wasPooled ? 2 * perFrame : perFrame);
        if (!isLeft) spent = 0;
        return Wait([](const FrameTime&) { return true; }, isLeft);
    }

private:
    int perFrame;
    int spent = 0;
};
