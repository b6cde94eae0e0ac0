/*
 * Tilts each settled thing of a carried pile, and the anchor under it, a little every frame. The
 * update begins a lean or the swing back, gives every thing up to three timed steps scaled by its
 * place in the pile, then advances and shows them. Each pose is worked out afresh from the stored
 * rest pose, so errors can't add up. A settled thing has to be in the inventory by the next
 * update, or it is dropped.
 */
#include "player/PlayerStackSway.h"

#include <algorithm>

#include "engine/Ease.h"
#include "player/PlayerCarryConfig.h"
#include "player/PlayerCarryInventory.h"

// An axis of length 0.01 or less (1e-4 squared) counts as unset, as it gives no usable direction.
static Vector3 AxisOr(Vector3 axis, Vector3 otherwise) {
    return Dot(axis, axis) > 1e-4f ? Normalized(axis) : otherwise;
}

static float Between(float from, float to, float share) { return from + (to - from) * share; }

PlayerStackSway::PlayerStackSway(const PlayerCarryConfig& config, const PlayerCarryInventory& inventory,
                                 SceneObject& carryAnchor)
    : config(config),
      inventory(inventory),
      carryAnchor(carryAnchor),
      anchorRestRotation(carryAnchor.Rotation()),
      swayAxis(AxisOr(config.swayAxis, {1, 0, 0})),
      bendAxis(AxisOr(config.swayBendOffsetAxis, {0, 0, 1})) {}

// `now` is kept, so the new steps go on from the present lean without a jump. `end` at 0 tells
// Advance that none has begun yet.
void PlayerStackSway::Leaning::Begin(const std::array<Step, 3>& newSteps) {
    steps = newSteps;
    next = 0;
    passed = end = 0;
}

void PlayerStackSway::Leaning::Advance(float deltaTime, float (*ease)(float)) {
    passed += deltaTime;
    // A long frame may pass several starts; the last one wins. The loop also uses up steps without
    // duration, or IsOver would never see `next` reach the end. Starts have to ascend, as each
    // step waits for those before it.
    while (next < steps.size() && passed >= steps[next].start) {
        const Step& step = steps[next++];
        if (step.duration <= 0) continue;
        begin = step.start;
        end = step.start + step.duration;
        from = now;
        to = step.lean;
    }
    if (end == 0) return;
    // Counted from the planned start, not from the frame that noticed it: start 0.2, duration 0.4
    // and 0.3 s passed give 0.25 before easing.
    const float share = ease(std::min((passed - begin) / (end - begin), 1.0f));
    now = {Between(from.angle, to.angle, share), Between(from.shift, to.shift, share)};
}

// How much a place of the pile lags behind: 0 at the bottom, 1 from the 30th on.
float PlayerStackSway::InertiaOf(int level) const {
    const float height = std::min(static_cast<float>(level) / 30, 1.0f);
    // Clamped before the power, since a negative curve value with a fractional exponent would give
    // NaN.
    return std::pow(std::clamp(config.swayInertiaByHeight.At(height), 0.0f, 1.0f), config.swayInertiaExponent);
}

// The shift has the sign of the angle and grows with it up to the smallest walking angle, then
// stays full. With that angle 4, an offset of 0.1 and inertia 1, an angle of -2 gives -0.05.
float PlayerStackSway::ShiftAt(float angle, float inertia) const {
    const float share = std::min(std::abs(angle) / std::max(config.minSwayAngleWhileMoving, 0.001f), 1.0f);
    return (angle < 0 ? -1.0f : 1.0f) * config.swayTopPositionOffset * inertia * share;
}

std::array<PlayerStackSway::Step, 3> PlayerStackSway::LeanBack(float moveMagnitude, int level) const {
    const float inertia = InertiaOf(level);
    const float lean = -std::max(config.minSwayAngleWhileMoving, moveMagnitude * config.swayAngleMultiplier);
    const float angle = lean * Between(config.swayBottomAngleFactor, config.swayTopAngleFactor, inertia);
    const float duration =
        config.swayDuration * Between(config.swayBottomDurationFactor, config.swayTopDurationFactor, inertia);
    return {Step{0, duration, {angle, ShiftAt(angle, inertia)}}};
}

std::array<PlayerStackSway::Step, 3> PlayerStackSway::SwingToRest(int level) const {
    const float inertia = InertiaOf(level);
    const float angleFactor = Between(config.swayBottomAngleFactor, config.swayTopAngleFactor, inertia);
    const float slowness = Between(config.swayBottomDurationFactor, config.swayTopDurationFactor, inertia);
    // Inertia 0.5 and a boost of 0.2 hold all three steps back by 0.1 s. Slowness stretches the
    // durations but not the starts, so a step may still run when the next takes over.
    const float delay = inertia * config.recoverTopDelayBoost;
    const auto step = [&](float start, float duration, float angle) {
        return Step{delay + start, duration * slowness, {angle, ShiftAt(angle, inertia)}};
    };
    return {step(0, config.recoverStep1Duration, config.recoverStep1Angle * angleFactor),
            step(config.recoverStep2Delay, config.recoverStep2Duration, config.recoverStep2Angle * angleFactor),
            step(config.recoverStep3Delay, config.recoverStep3Duration, config.recoverStep3Angle)};
}

void PlayerStackSway::UpdateStackItemsSway(float deltaTime, bool isMoving, float moveMagnitude) {
    const auto levelOf = [&](const Item& item) {
        return static_cast<int>(std::ranges::find(inventory.Items(), item.object) - inventory.Items().begin());
    };
    // A thing missing from the inventory is found at its end, so its level equals the count. It is
    // dropped as it stands; Forget is what puts one back to rest.
    std::erase_if(items, [&](const Item& item) { return levelOf(item) == inventory.Count(); });  // somebody took it
    if (items.empty()) return StopStackItemSwayImmediate();
    const float anchorShare = config.useCarryAnchorSway ? config.carryAnchorSwayMultiplier : 0;
    untilNextLean -= deltaTime;
    if (isMoving && (untilNextLean <= 0 || isRecovering)) {
        untilNextLean = config.swayUpdateInterval > 0 ? config.swayUpdateInterval : config.swayDuration;
        isSwaying = true;
        isRecovering = false;
        for (Item& item : items) item.leaning.Begin(LeanBack(moveMagnitude, levelOf(item)));
        const float lean = -std::max(config.minSwayAngleWhileMoving, moveMagnitude * config.swayAngleMultiplier);
        anchor.Begin({Step{0, config.swayDuration, {lean * anchorShare}}});
    } else if (!isMoving && isSwaying && !isRecovering) {
        isRecovering = true;
        for (Item& item : items) item.leaning.Begin(SwingToRest(levelOf(item)));
        anchor.Begin(
            {Step{0, config.recoverStep1Duration, {config.recoverStep1Angle * anchorShare}},
             Step{config.recoverStep2Delay, config.recoverStep2Duration, {config.recoverStep2Angle * anchorShare}},
             Step{config.recoverStep3Delay, config.recoverStep3Duration, {config.recoverStep3Angle * anchorShare}}});
    }
    if (!isSwaying) return;

    // False while he walks, so only a finished swing back, of all things and the anchor, ends the
    // sway.
    bool isOver = isRecovering;
    for (Item& item : items) {
        item.leaning.Advance(deltaTime, OutCubic);
        isOver = isOver && item.leaning.IsOver();
        Show(item);
    }
    anchor.Advance(deltaTime, OutSine);
    ShowAnchor();
    if (isOver && anchor.IsOver()) isSwaying = isRecovering = false;
}

Vector3 PlayerStackSway::Leant(Vector3 rotation, float angle) const {
    if (angle == 0) return rotation;
    return (Placement::Turned(rotation) * Placement().TurnedAbout(swayAxis, Radians(angle))).Rotation();
}

void PlayerStackSway::Show(const Item& item) const {
    SceneObject& object = item.object->Transform();
    object.SetRotation(Leant(item.restRotation, item.leaning.now.angle));
    object.SetPosition(item.restPosition + bendAxis * item.leaning.now.shift);
}

void PlayerStackSway::ShowAnchor() const { carryAnchor.SetRotation(Leant(anchorRestRotation, anchor.now.angle)); }

void PlayerStackSway::StopStackItemSwayImmediate() {
    if (!isSwaying) return;
    for (Item& item : items) {
        item.leaning = {};
        Show(item);
    }
    anchor = {};
    ShowAnchor();
    isSwaying = isRecovering = false;
    untilNextLean = 0;
}

// The present pose becomes the rest pose, so the thing must not be leaning when this is called.
// Settling it again replaces its record.
void PlayerStackSway::Settle(IObject& object) {
    const auto known = std::ranges::find(items, &object, &Item::object);
    Item& item = known == items.end() ? items.emplace_back() : *known;
    item = {&object, object.Transform().Position(), object.Transform().Rotation(), {}};
}

void PlayerStackSway::Forget(IObject& object) {
    const auto known = std::ranges::find(items, &object, &Item::object);
    if (known == items.end()) return;
    known->leaning = {};
    Show(*known);
    items.erase(known);
}
