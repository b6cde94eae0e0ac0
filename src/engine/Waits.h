#pragma once
#include "engine/Scene.h"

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

// Until a task has ended, whoever runs it. Await it at once: it looks at this very `task`.
inline Wait EndOf(const Running& task) {
    return Until([&task] { return !task.IsRunning(); });
}

// Until the next physics step is over: then it is known anew who touches whom.
inline Wait NextPhysicsStep(Scene& scene) {
    const auto step = std::make_shared<std::pair<bool, Subscription>>();
    step->second = scene.physicsStepped.Subscribe([&isOver = step->first] { isOver = true; });
    return Wait([step](const FrameTime&) { return step->first; });
}

// By it one task waits for another, or for whoever else. A signal counts also if it comes first, and ends one wait. Who
// won't wait for ever takes a PassFlag.
class CoroutineWaiter {
public:
    void Signal() { isSignalled = true; }
    ::Wait Wait() {
        return Until([this] { return std::exchange(isSignalled, false); });
    }

private:
    bool isSignalled = false;
};
