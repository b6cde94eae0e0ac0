#pragma once
#include <map>
#include <vector>

#include "engine/EnumNames.h"
#include "engine/Scene.h"

template <class TKey, class TParam> class SimpleStateMachine;

// One way in which something behaves, until its machine changes it. Whatever it runs ends with it.
template <class TKey, class TParam> class SimpleState {
public:
    virtual ~SimpleState() = default;

protected:
    virtual void _Start(TKey /*preStateKey*/, const TParam& /*startParam*/) {}
    virtual void _Update() {}
    virtual void _Finish(TKey /*nextStateKey*/) {}

    void ChangeState(TKey key, TParam param = {}) {
        if (machine) machine->ChangeState(key, std::move(param));
    }
    Running StartCoroutine(Task<> func) { return machine->Run(std::move(func)); }

private:
    friend SimpleStateMachine<TKey, TParam>;
    SimpleStateMachine<TKey, TParam>* machine = nullptr;
};

// Knows its states by their keys, and tells each what was before it and what it needs to know. The first ChangeState
// enters one; changing to the current one begins it anew. Where one object owns all states and needs no keys, a
// StateMachine is enough.
template <class TKey, class TParam> class SimpleStateMachine {
public:
    using State = SimpleState<TKey, TParam>;
    using StateSet = std::map<TKey, std::unique_ptr<State>>;

    SimpleStateMachine() = default;
    SimpleStateMachine(const SimpleStateMachine&) = delete;
    ~SimpleStateMachine() { Release(); }

    // The owner runs what the states start.
    void Init(StateSet newStates, Component& coroutineOwner) {
        Release();
        owner = &coroutineOwner;
        stateSet = std::move(newStates);
        for (const auto& [key, state] : stateSet) state->machine = this;
    }

    // Forgets all states. The current one is not told.
    void Release() {
        StopAll();
        current = nullptr;
        stateSet.clear();
    }

    void ChangeState(TKey key, TParam param = {}) {
        const auto next = stateSet.find(key);
        if (next == stateSet.end()) {
            if (owner)
                owner->Object().scene.log(
                    "[SimpleFSM.SimpleStateMachine.ChangeState] 변경할 상태를 찾을 수 없습니다. 변경할 상태: " +
                    std::string(ToText(key)));
            return;
        }
        const TKey before = CurrentStateKey();
        if (current) current->second->_Finish(key);
        StopAll();
        current = &*next;
        current->second->_Start(before, param);
    }
    void Update() {
        if (current) current->second->_Update();
    }

    TKey CurrentStateKey() const { return current ? current->first : TKey{}; }

private:
    friend State;
    Running Run(Task<> task) {
        const int turn = changes;
        Running started = owner->Run(std::move(task));
        if (turn != changes) started.Stop();  // it has changed the state itself, at once
        std::erase_if(running, [](const Running& other) { return !other.IsRunning(); });
        return running.emplace_back(started);
    }
    void StopAll() {
        ++changes;
        for (Running& task : std::exchange(running, {})) task.Stop();
    }

    Component* owner = nullptr;
    StateSet stateSet;
    typename StateSet::value_type* current = nullptr;
    std::vector<Running> running;
    int changes = 0;
};
