#pragma once
#include "engine/Scene.h"
#include "kit/StateMachine.h"

class PhaseStateMachine;

// What the program is busy with: showing its title, or the game.
class PhaseBase : public IState, public ILateTickState, public IFixedTickState {
public:
    explicit PhaseBase(PhaseStateMachine& machine) : Machine(machine) {}
    void LateTick(float /*deltaTime*/) override {}
    void FixedTick(float /*deltaTime*/) override {}

protected:
    PhaseStateMachine& Machine;
};

// Keeps one phase of each class, and tells the current one how time passes.
class PhaseStateMachine {
public:
    using MakePhase = std::function<std::unique_ptr<PhaseBase>(PhaseStateMachine&)>;

    explicit PhaseStateMachine(Scene& scene) : scene(scene) {}

    // Makes all phases and begins with the title. Behind it waits the game, which `makeInGamePhase` makes.
    void Initialize(const MakePhase& makeInGamePhase);

    void Register(std::unique_ptr<PhaseBase> phase);
    template <class T> void ChangePhase() { ChangePhase(typeid(T)); }
    void ChangeToInGamePhase() { ChangePhase(inGamePhase); }

    template <class T> T& Get() const { return scene.services.Get<T>(); }
    Scene& GetScene() const { return scene; }

    void OnUpdate(float deltaTime) const { machine.Tick(deltaTime); }
    void OnLateUpdate(float deltaTime) const { machine.LateTick(deltaTime); }
    void OnFixedUpdate(float deltaTime) const { machine.FixedTick(deltaTime); }
    void CleanUp() { machine.CleanUp(); }

private:
    void ChangePhase(std::type_index type);

    Scene& scene;
    StateMachine machine;
    std::map<std::type_index, std::unique_ptr<PhaseBase>> phases;
    std::type_index inGamePhase = typeid(void);
};
