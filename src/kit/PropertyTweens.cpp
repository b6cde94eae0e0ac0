/*
 * Changes an object's world place, world turn, own rotation or tint over time. The tasks read the
 * start once and then let Animate call a lambda with the eased share. They keep references, so the
 * object must outlive the task.
 */
#include "kit/PropertyTweens.h"

#include "engine/SceneObject.h"
#include "engine/graphics/Visual.h"

Task<> MoveInWorld(SceneObject& object, Vector3 place, float seconds, Ease ease, Clock clock) {
    const Vector3 start = object.WorldPosition();
    co_await Animate(seconds, ease, clock, [&](float share) {
        // A share of 1 sets the place itself, free of rounding.
        object.SetWorldPosition(share == 1 ? place : start + (place - start) * share);
    });
}

Task<> LookAt(SceneObject& object, Vector3 place, float seconds, Ease ease, Clock clock) {
    const Vector3 size = object.World().Scale();
    const Placement start = Placement::Turned(object.World().Rotation());
    // The direction is fixed here, while the position is read again at each step, so the object
    // may move as it turns.
    const Placement end = Placement::Looking(place - object.WorldPosition());
    co_await Animate(seconds, ease, clock, [&](float share) {
        Placement now = start.TurnedTowards(end, share).Sized(size);
        now.at = object.WorldPosition();
        object.SetWorld(now);
    });
}

Task<> TurnBy(SceneObject& object, Vector3 degrees, float seconds, Ease ease, Clock clock) {
    const Vector3 start = object.Rotation();
    co_await Animate(seconds, ease, clock, [&](float share) { object.SetRotation(start + degrees * share); });
}

Task<> ColourTo(Visual& thing, Colour colour, float seconds, Ease ease, Clock clock) {
    const float startShare = thing.Current().tintShare;
    // Without a tint so far, the old colour means nothing: it starts as the new one and only its
    // share grows.
    const Colour start = startShare > 0 ? thing.Current().tint : colour;
    co_await Animate(seconds, ease, clock, [&](float share) {
        thing.Current().tint = start * (1 - share) + colour * share;
        thing.Current().tintShare = std::lerp(startShare, 1.0f, share);
    });
}
