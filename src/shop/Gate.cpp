/*
 * Swings a double door open for the first character to enter and shut once the last is gone. The
 * entrances pass on touches of characters the gate opens for, and the gate keeps them in a list.
 * Each swing replaces the one before and starts from the present angle.
 */
#include "shop/Gate.h"

#include "engine/Animate.h"
#include "engine/graphics/Visual.h"

static const Registered<Gate> registeredGate;
static const Registered<GateEntrance> registeredGateEntrance;

void Gate::Authored(Fields& field) {
    field("look", look, Required);
    field("openAngle", openAngle);
    field("openDuration", openDuration, AMoment);
    field("closeDuration", closeDuration, AMoment);
    field("openDelay", openDelay, AMoment);
    field("closeDelay", closeDelay, AMoment);
    field("openCurve", openCurve);
    field("closeCurve", closeCurve);
}

void Gate::OnStart() { look->Show(look->Model(), {.moving = {"DoorLeft", "DoorRight"}}); }

// Who is taken out of the world while he stands here doesn't leave by himself.
void Gate::OnFrame(float) {
    const auto isGone = [](const Ref<Collider>& character) { return !character || !character->Object().IsActive(); };
    // Closes only when this very call empties the list. Otherwise an empty gate would restart its
    // closing swing on each frame.
    if (std::erase_if(inside, isGone) > 0 && inside.empty()) CloseDoor();
}

void Gate::OnCharacterEnter(Collider& character, bool isFront) {
    inside.push_back(character);
    // Only the first one opens it, so those who follow from the other side don't reverse the
    // swing.
    if (inside.size() == 1) OpenDoor(isFront);
}

void Gate::OnCharacterExit(Collider& character) {
    const auto left = std::ranges::find(inside, Ref(character));
    // He may be missing here if OnFrame has already removed him.
    if (left != inside.end()) inside.erase(left);
    if (inside.empty()) CloseDoor();
}

void Gate::OpenDoor(bool toTheBack) {
    swing.Stop();
    swing = Run(SwingTo(toTheBack ? openAngle : -openAngle, openDuration, openDelay, openCurve));
}

void Gate::CloseDoor() {
    swing.Stop();
    swing = Run(SwingTo(0, closeDuration, closeDelay, closeCurve));
}

Task<> Gate::SwingTo(float target, float seconds, float delay, const Curve& curve) {
    co_await Seconds(delay);
    // Read after the delay: a door stopped at 40 degrees closes from 40, without a jump.
    const float start = angle;
    co_await Animate(seconds, Linear, Clock::Game, [&](float share) {
        angle = start + (target - start) * curve.At(share);
        Show();
    });
}

void Gate::Show() {
    // The two leaves turn by opposite angles, so both swing to the same side.
    look->Current().PosePart("DoorLeft", {.turn = {0, angle, 0}});
    look->Current().PosePart("DoorRight", {.turn = {0, -angle, 0}});
}

void GateEntrance::Authored(Fields& field) {
    field("gate", gate, Required);
    field("isFront", isFront);
}

void GateEntrance::OnTouchEnter(Collider& other) {
    if (Gate::OpensFor(other.Object().tag)) gate->OnCharacterEnter(other, isFront);
}

void GateEntrance::OnTouchExit(Collider& other) {
    if (Gate::OpensFor(other.Object().tag)) gate->OnCharacterExit(other);
}
