#pragma once

// One way in which something behaves, until its StateMachine changes it. What a state does late in a frame or in a
// physics step stands in the two interfaces below.
class IState {
public:
    virtual ~IState() = default;
    virtual void Enter() {}
    virtual void Update(float /*deltaTime*/) {}
    virtual void Exit() {}
};

class ILateTickState {
public:
    virtual ~ILateTickState() = default;
    virtual void LateTick(float deltaTime) = 0;
};

class IFixedTickState {
public:
    virtual ~IFixedTickState() = default;
    virtual void FixedTick(float deltaTime) = 0;
};

// Keeps the current state of its owner, who also owns all the states and decides when to change. A state may change the
// state from any of its own methods but Exit, also to itself. With keys, and a word for the next: SimpleStateMachine.
class StateMachine {
public:
    IState* CurrentState() const { return current; }
    void SetCurrentState(IState* state);  // without Exit and Enter

    void ChangeState(IState* newState);
    void CleanUp() { ChangeState(nullptr); }

    void Tick(float deltaTime) const {
        if (current) current->Update(deltaTime);
    }
    void LateTick(float deltaTime) const {
        if (late) late->LateTick(deltaTime);
    }
    void FixedTick(float deltaTime) const {
        if (fixed) fixed->FixedTick(deltaTime);
    }

private:
    IState* current = nullptr;
    ILateTickState* late = nullptr;  // the current state, if it is one
    IFixedTickState* fixed = nullptr;
};
