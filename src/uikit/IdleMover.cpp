/*
 * Moves a widget or a plain object around its rest pose for as long as it is enabled. OnEnable
 * notes that pose, OnFrame advances the time, and Show writes the pose with the present offsets.
 */
#include "uikit/IdleMover.h"

#include "engine/MathUtil.h"
#include "engine/SceneObject.h"
#include "engine/ui/Widget.h"

// The rest is read each time, so a thing that was moved while this was off swings around its new
// place.
void IdleMover::OnEnable() {
    passed = 0;
    widget = Object().Find<Widget>();
    if (widget) {
        restPlace = {widget->pos.x, widget->pos.y, 0};
        restTurn = {0, 0, widget->angle};
        restSize = Vector3{1, 1, 1} * widget->scale;
        restOpacity = widget->opacity;
    } else {
        restPlace = Object().Position();
        restTurn = Object().Rotation();
        restSize = Object().Scale();
    }
    Show(At(0));
}

void IdleMover::OnDisable() { Show({}); }

void IdleMover::OnFrame(float seconds) {
    passed += useUnscaledTime ? Time().realSeconds : seconds;
    Show(At(passed));
}

// Only what changes is written, so several movers can share one thing.
void IdleMover::Show(const Idle& idle) {
    // Values are built from the rest, not from the last frame, so errors don't add up. Two movers
    // that change the same value would overwrite each other.
    const Idle before = std::exchange(shown, idle);
    const Vector3 place = restPlace + idle.shift;
    const Vector3 size = restSize * idle.size;
    if (widget) {
        if (idle.shift != before.shift) widget->pos = {place.x, place.y};
        if (idle.turn != before.turn) widget->angle = restTurn.z + idle.turn;
        if (idle.size != before.size) widget->scale = size.x;
        if (idle.opacity != before.opacity) widget->opacity = restOpacity * idle.opacity;
    } else {
        if (idle.shift != before.shift) Object().SetPosition(place);
        if (idle.turn != before.turn) Object().SetRotation(restTurn + Vector3{0, idle.turn, 0});
        if (idle.size != before.size) Object().SetScale(size);
    }
}

// There and back takes twice the duration: with 2 s, it is at 1 after 2 s and at 0 again after 4.
// The floor of 0.01 avoids a division by zero.
float IdleMover::ToAndFro(float seconds, float duration) {
    return InOutSine(static_cast<float>(MathUtil::PingPong(seconds / std::max(duration, 0.01f), 1)));
}
