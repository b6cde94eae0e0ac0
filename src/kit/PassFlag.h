#pragma once
#include "engine/Waits.h"

// One answer that a task waits for. Afterwards everybody knows whether it was good, bad, or too late.
class PassFlag {
public:
    enum class EResult { None, Timeout, Succeed, Failed };

    EResult Result() const { return result; }
    bool IsPassed() const { return result == EResult::Succeed; }
    void SetPassed(bool succeedOrFailed) { result = succeedOrFailed ? EResult::Succeed : EResult::Failed; }

    // Ends with the answer, or after so many real seconds.
    Task<> Wait(float timeoutSec) {
        co_await SecondsOrUntil(
            timeoutSec, [this] { return result != EResult::None; }, Clock::Real);
        if (result == EResult::None) result = EResult::Timeout;
    }

private:
    EResult result = EResult::None;
};
