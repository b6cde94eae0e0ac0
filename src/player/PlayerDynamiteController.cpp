/*
 * Steps a stick through unequipped, equipped and casting. Tick starts, advances or cancels the
 * cast; the clip's install event places the stick, and the end of the clip unequips it. Each
 * change goes through Enter, which clears the time and the placed flag.
 */
#include "player/PlayerDynamiteController.h"

#include <algorithm>

float PlayerDynamiteController::CastProgress() const {
    return IsCasting() && castDuration > 0 ? std::clamp(castElapsedTime / castDuration, 0.0f, 1.0f) : 0;
}

void PlayerDynamiteController::Enter(State newState) {
    state = newState;
    castElapsedTime = 0;
    isInstallTriggered = false;
}

void PlayerDynamiteController::Equip() {
    if (!IsEquipped()) Enter(State::Equipped);
}

void PlayerDynamiteController::Tick(float deltaTime, bool hasMineTarget, bool isInputAngleValid) {
    if (state == State::Equipped && hasMineTarget) return Enter(State::Casting);
    if (state != State::Casting) return;
    // Once the stick is placed, neither a lost rock nor the thumb cancels.
    if (isInstallTriggered || (hasMineTarget && isInputAngleValid)) {
        castElapsedTime += deltaTime;
    } else {
        Enter(State::Equipped);
    }
}

void PlayerDynamiteController::NotifyInstallAnimationEvent() {
    // One cast places one stick, even if the event comes twice.
    if (!IsCasting() || isInstallTriggered) return;
    isInstallTriggered = true;
    onInstallComplete();
}

void PlayerDynamiteController::NotifyInstallAnimationFinished() {
    if (IsCasting() && isInstallTriggered) Unequip();
}

void PlayerDynamiteController::Interrupt() {
    if (IsCasting()) Enter(isInstallTriggered ? State::Unequipped : State::Equipped);
}
