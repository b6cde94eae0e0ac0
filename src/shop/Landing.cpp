/*
 * Lets a good jump to its place on the stand and then swell for a moment.
 */
#include "shop/Landing.h"

#include "engine/AtExit.h"
#include "engine/Waits.h"
#include "kit/SceneUtilities.h"

void Landing::Authored(Fields& field) {
    field("moveDuration", moveDuration, AMoment);
    field("jumpPower", jumpPower);
    field("punchScale", punchScale);
}

Task<> Landing::Play(SceneObject& good, Ref<SceneObject> stand, Vector3 place, Vector3 turn) const {
    constexpr float punchDuration = 0.1f;  // s
    // Copied into the coroutine, so nothing after the first wait reads this Landing.
    const Vector3 punch = punchScale;
    Running jump =
        AttachTo(good, *stand, {.offset = place, .duration = moveDuration, .jumpPower = jumpPower, .spin = turn});
    const AtExit lieDown([&good, &jump, place, turn] {
        jump.Stop();
        good.SetPosition(place);
        good.SetRotation(turn);
        good.SetScale({1, 1, 1});
    });
    co_await EndOf(jump);
    co_await Animate(punchDuration, Linear, Clock::Game, [&](float share) {
        // The sine is 1 at a share of 0.5, where the scale is 1 + punch, and 0 at both ends.
        good.SetScale(Vector3{1, 1, 1} + punch * std::sin(share * std::numbers::pi_v<float>));
    });
}
