/*
 * Leaves one state and enters the next, finding its optional late and fixed ticks by cast once per
 * change.
 */
#include "kit/StateMachine.h"

void StateMachine::SetCurrentState(IState* state) {
    current = state;
    late = dynamic_cast<ILateTickState*>(state);
    fixed = dynamic_cast<IFixedTickState*>(state);
}

void StateMachine::ChangeState(IState* newState) {
    if (current) current->Exit();
    // Comes before Enter, so that Enter may change the state again.
    SetCurrentState(newState);
    if (newState) newState->Enter();
}
