#pragma once
#include "engine/Task.h"

// One answer that a task waits for. Afterwards everybody knows whether it was good, bad, or too late.
class PassFlag {
public:
    enum class EResult { None, Timeout, Succeed, Failed };

    EResult Result() const { return result; }
    bool IsPassed() const { return result == EResult::Succeed; }
    void Reset() { result = EResult::None; }
    void SetPassed(bool succeedOrFailed) { result = succeedOrFailed ? EResult::Succeed : EResult::Failed; }

    // Ends with the answer, or after so many real seconds.
    Task<> Wait(float timeoutSec) {
        for (double passed = 0; result == EResult::None;) {
            if (passed >= timeoutSec)
                result = EResult::Timeout;
            else
                passed += (co_await NextFrame()).realSeconds;
        }
    }

private:
    EResult result = EResult::None;
};
