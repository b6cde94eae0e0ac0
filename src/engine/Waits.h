#pragma once
#include "engine/Task.h"

// Waits for a time and a condition together. The condition is asked only while the time does not settle it.

// Until it is true, but no longer than that.
template <class Condition> Wait SecondsOrUntil(float seconds, Condition condition, Clock clock = Clock::Game) {
    const bool isOverNow = seconds <= 0 || condition();
    const auto isOver = [left = double{seconds}, condition, clock](const FrameTime& frame) mutable {
        left -= frame.SecondsOn(clock);
        return left <= 0 || condition();
    };
    return Wait(isOver, isOverNow);
}

// Until it is true, but at least that long.
template <class Condition> Wait SecondsAndUntil(float seconds, Condition condition, Clock clock = Clock::Game) {
    const bool isOverNow = seconds <= 0 && condition();
    const auto isOver = [left = double{seconds}, condition, clock](const FrameTime& frame) mutable {
        left -= frame.SecondsOn(clock);
        return left <= 0 && condition();
    };
    return Wait(isOver, isOverNow);
}
