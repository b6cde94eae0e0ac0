#pragma once
#include <functional>

// What the miner does with a stick of dynamite: he picks it up, holds it against a rock for a while, and leaves it
// there.
class PlayerDynamiteController {
public:
    PlayerDynamiteController(float castDuration, std::function<void()> onInstallComplete)
        : castDuration(castDuration), onInstallComplete(std::move(onInstallComplete)) {}

    bool IsEquipped() const { return state != State::Unequipped; }
    bool IsCasting() const { return state == State::Casting; }
    float CastProgress() const;  // from 0 to 1

    void Equip();
    void Unequip() { Enter(State::Unequipped); }

    // As soon as there is a rock, he begins. It ends if the rock is gone or the thumb pulls away, until the stick is
    // placed.
    void Tick(float deltaTime, bool hasMineTarget, bool isInputAngleValid);
    void NotifyInstallAnimationEvent();     // his hand lets go
    void NotifyInstallAnimationFinished();  // he has stood up again
    void Interrupt();                       // he is called away: what he has not placed stays in his hand

private:
    enum class State { Unequipped, Equipped, Casting };
    void Enter(State newState);

    float castDuration;
    std::function<void()> onInstallComplete;
    State state = State::Unequipped;
    float castElapsedTime = 0;
    bool isInstallTriggered = false;
};
