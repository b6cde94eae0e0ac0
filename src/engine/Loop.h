#pragma once
#include "engine/Ease.h"
#include "engine/MathUtil.h"
#include "engine/Task.h"

// A motion without an end. Its share of the way goes from 0 to 1 and begins anew or, with isYoyo, comes back first.
struct Rhythm {
    float seconds = 1;  // of one round
    Ease ease = Linear;
    bool isYoyo = false;
    float begin = 0;  // so far into the first round; below 0, it begins later
    Clock clock = Clock::Game;
};

template <class Show> Task<> Loop(Rhythm rhythm, Show show) {
    for (double passed = rhythm.begin;;) {
        passed += (co_await NextFrame()).SecondsOn(rhythm.clock);
        if (passed < 0) continue;
        const double round = passed / rhythm.seconds;
        const double share = rhythm.isYoyo ? MathUtil::PingPong(2 * round, 1) : MathUtil::Repeat(round, 1);
        show(rhythm.ease(static_cast<float>(share)));
    }
}
