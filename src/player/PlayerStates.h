#pragma once
#include <functional>
#include <utility>

#include "kit/StateMachine.h"

class CashCounter;
class IProductSmith;
class UnlockBeaconBase;

// What the miner's body does, one at a time.

class PlayerIdleState final : public IState {};
class PlayerMoveState final : public IState {};
class PlayerRepairState final : public IState {};

// He works somewhere, until he walks off; then whoever he worked for is told.
template <class Employer> class PlayerWorkState : public IState {
public:
    explicit PlayerWorkState(std::function<void(Employer&)> onExit) : onExit(std::move(onExit)) {}
    void Begin(Employer& newEmployer) { employer = &newEmployer; }
    void Exit() override {
        if (auto* left = std::exchange(employer, nullptr)) onExit(*left);
    }

private:
    std::function<void(Employer&)> onExit;
    Employer* employer = nullptr;
};
using PlayerCraftState = PlayerWorkState<IProductSmith>;
using PlayerCashState = PlayerWorkState<CashCounter>;

// What his hands are busy with meanwhile. The first two last for a time.

class PlayerTimedState : public IState {
public:
    void Begin(float duration, std::function<void()> onComplete) {
        remainDuration = duration;
        complete = std::move(onComplete);
    }
    void Update(float deltaTime) override {
        remainDuration -= deltaTime;
        if (remainDuration > 0) return;
        const auto done = complete;  // it may begin this state anew
        done();
    }

private:
    float remainDuration = 0;  // s
    std::function<void()> complete;
};
