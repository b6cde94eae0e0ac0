/*
 * Plays the answer to a blow as three animations at once: a push and return, a squash and stretch,
 * and a flash. They write different things, position, scale and emission, and so don't disturb
 * each other. Play ends when the longest of them has ended.
 */
#include "goods/HitReaction.h"

#include "engine/AtExit.h"
#include "engine/graphics/Visual.h"
#include "kit/MaterialEmissionHandler.h"

void HitReaction::Authored(Fields& field) {
    field("hitEmissionColor", hitEmissionColor);
    field("hitEmissionIntensity", hitEmissionIntensity);
    field("hitEmissionDuration", hitEmissionDuration, AMoment);
    field("knockbackDistance", knockbackDistance);
    field("knockbackDuration", knockbackDuration, AMoment);
    field("knockbackEase", knockbackEase);
    field("returnDuration", returnDuration, AMoment);
    field("returnEase", returnEase);
    field("squashScale", squashScale, MoreThan(0));
    field("squashDuration", squashDuration, AMoment);
    field("squashEase", squashEase);
    field("stretchScale", stretchScale, MoreThan(0));
    field("stretchDuration", stretchDuration, AMoment);
    field("stretchEase", stretchEase);
}

Task<> HitReaction::Play(Ref<Visual> visual, Vector3 way, float knockbackFactor, float squashFactor) const {
    SceneObject& body = visual->Object();
    // Puts the body back even if the reaction is cut short, so that the next one doesn't start
    // from a shifted or squashed body.
    const AtExit standStill([&] {
        body.SetPosition({});
        body.SetScale({1, 1, 1});
    });
    co_await All(Lean(body, way, knockbackFactor), Squeeze(body, squashFactor), Flash(visual));
}

Task<> HitReaction::Lean(Ref<SceneObject> body, Vector3 way, float factor) const {
    way.y = 0;
    // A way that is almost nothing without its height, up to 0.01 long, has no usable direction,
    // so a fixed one takes its place.
    way = Dot(way, way) > 1e-4f ? Normalized(way) : Vector3{0, 0, -1};
    // The body moves within its parent, so the world direction is turned into the parent's own.
    // Normalising afterwards keeps the distance independent of that conversion.
    const Vector3 push = Normalized(body->Parent()->World().OwnDirection(way)) * (knockbackDistance * factor);
    co_await MoveTo(*body, push, knockbackDuration, knockbackEase);
    co_await MoveTo(*body, {}, returnDuration, returnEase);
}

Task<> HitReaction::Flash(Ref<Visual> visual) const {
    const auto& colour = hitEmissionColor;
    // The fourth number is no transparency here but one more factor for the brightness.
    const Colour light = Colour{colour.at(0), colour.at(1), colour.at(2)} * (colour.at(3) * hitEmissionIntensity);
    return FlashEmission(visual, light, hitEmissionDuration);
}

Task<> HitReaction::Squeeze(Ref<SceneObject> body, float factor) const {
    const Vector3 one = {1, 1, 1};
    // Scales the departure from 1, not the size itself: 0.8 with a factor of 0.5 gives 0.9, and a
    // factor of 0 leaves the body as it is.
    const auto to = [&](Vector3 scale) { return one + (scale - one) * factor; };
    co_await ScaleTo(*body, to(squashScale), squashDuration, squashEase);
    co_await ScaleTo(*body, to(stretchScale), stretchDuration, stretchEase);
    co_await ScaleTo(*body, one, stretchDuration, stretchEase);
}
