/*
 * Stores phases under their actual class and switches between them by that class; the game's class
 * is learned from the object its maker returns.
 */
#include "phases/PhaseStateMachine.h"

#include "phases/IntroPhase.h"
#include "phases/TitlePhase.h"

void PhaseStateMachine::Initialize(const MakePhase& makeInGamePhase) {
    Register(std::make_unique<IntroPhase>(*this));
    Register(std::make_unique<TitlePhase>(*this));
    auto game = makeInGamePhase(*this);
    const PhaseBase& made = *game;
    // Has to be read before the move below, which leaves `game` empty.
    inGamePhase = typeid(made);
    Register(std::move(game));
    ChangePhase<TitlePhase>();
}

void PhaseStateMachine::Register(std::unique_ptr<PhaseBase> phase) {
    const PhaseBase& added = *phase;
    // A second phase of the same class takes the place of the first and destroys it, so the first
    // must not be the current one.
    phases[typeid(added)] = std::move(phase);
}

void PhaseStateMachine::ChangePhase(std::type_index type) {
    const auto found = phases.find(type);
    if (found == phases.end()) throw std::logic_error("등록되지 않은 Phase: " + NameOf(type));
    try {
        scene.MakeWhole([&] { machine.ChangeState(found->second.get()); });
    } catch (const CannotGoOn&) {
        machine.SetCurrentState(nullptr);  // what did not begin must not end either: it would save half a world
        throw;
    }
}
