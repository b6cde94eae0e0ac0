/*
 * Computes how far a movement has come after a share of its time, by fixed formulas or by curves
 * drawn with keys. The Out forms are mostly the In forms run backwards, and InAndOut joins both
 * halves. EaseNamed leads from names in content to these functions, and a Curve calls either such
 * a function or its own keys. Shares are not clamped here; only Swing and curves with keys settle
 * what happens beyond the end.
 */
#include "engine/Ease.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>
#include <utility>

static constexpr float quarterTurn = std::numbers::pi_v<float> / 2;

// The second half of the way is the first one backwards.
static float InAndOut(Ease in, float share) { return share < 0.5f ? in(2 * share) / 2 : 1 - in(2 - 2 * share) / 2; }

float Linear(float share) { return share; }
float SmoothStep(float share) { return share * share * (3 - 2 * share); }
float InQuad(float share) { return share * share; }
// Time and way are both reversed: at 0.25, InQuad(0.75) is 0.5625, so 0.4375 of the way is done.
float OutQuad(float share) { return 1 - InQuad(1 - share); }
// At 0.25 this is InQuad(0.5) / 2 = 0.125, and at 0.75 it is 1 - 0.125 = 0.875.
float InOutQuad(float share) { return InAndOut(InQuad, share); }
float InCubic(float share) { return share * share * share; }
float OutCubic(float share) { return 1 - InCubic(1 - share); }
float InOutCubic(float share) { return InAndOut(InCubic, share); }
float InQuint(float share) { return share * share * share * share * share; }
float OutQuint(float share) { return 1 - InQuint(1 - share); }
float InSine(float share) { return 1 - std::cos(share * quarterTurn); }
float OutSine(float share) { return std::sin(share * quarterTurn); }
float InOutSine(float share) { return (1 - std::cos(share * 2 * quarterTurn)) / 2; }

float InBack(float share) {
    constexpr float overshoot = 1.70158f;
    // Negative until the bracket reaches 0, so the movement first goes backwards: about -0.088 at
    // 0.5. OutBack therefore goes beyond 1 before it settles there.
    return share * share * ((overshoot + 1) * share - overshoot);
}
float OutBack(float share) { return 1 - InBack(1 - share); }

float OutBounce(float share) {
    // Four arcs of one parabola; each begins where the last one ended, and is half as long as the one before.
    constexpr float steepness = 7.5625f;
    // Steepness times fall squared is 1, so the first arc ends at exactly 1.
    constexpr float fall = 1 / 2.75f;
    // The middle is counted in falls, and low is the value there. The second arc starts half a
    // fall from its middle, at 0.25 + 0.75 = 1, so there is no jump; a changed number would make
    // one.
    const auto arc = [&](float middle, float low) {
        return steepness * (share - middle * fall) * (share - middle * fall) + low;
    };
    if (share < fall) return arc(0, 0);
    if (share < 2 * fall) return arc(1.5f, 0.75f);
    if (share < 2.5f * fall) return arc(2.25f, 0.9375f);
    return arc(2.625f, 0.984375f);
}

Ease EaseNamed(std::string_view name) {
    // Content finds an ease only if it is entered here, spelled exactly so.
    static constexpr std::pair<std::string_view, Ease> eases[] = {
        {"Linear", Linear},       {"SmoothStep", SmoothStep}, {"InQuad", InQuad},     {"OutQuad", OutQuad},
        {"InOutQuad", InOutQuad}, {"InCubic", InCubic},       {"OutCubic", OutCubic}, {"InOutCubic", InOutCubic},
        {"InQuint", InQuint},     {"OutQuint", OutQuint},     {"InSine", InSine},     {"OutSine", OutSine},
        {"InOutSine", InOutSine}, {"InBack", InBack},         {"OutBack", OutBack},   {"OutBounce", OutBounce}};
    for (const auto& [known, ease] : eases)
        if (known == name) return ease;
    return nullptr;
}

Curve::Curve(std::vector<Key> keys) : keys(std::move(keys)) {
    // The bare name would mean the parameter, which has already been moved from.
    if (this->keys.empty()) throw std::invalid_argument("a curve needs a key");
    // Equal times are allowed: two keys at the same time make a jump.
    if (!std::ranges::is_sorted(this->keys, {}, &Key::time))
        throw std::invalid_argument("the keys of a curve must be in the order of their times");
}

float Curve::At(float time) const {
    // Set only by the other constructor; a curve made from keys has nullptr here.
    if (ease) return ease(time);
    // The first key later than time. The one before it is then not later, so the length below is
    // above 0 even where keys share a time.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return next->value;
    const Key& from = *std::prev(next);
    if (next == keys.end()) return from.value;
    const float length = next->time - from.time;
    const float share = (time - from.time) / length;
    const float left = 1 - share;
    // A cubic Hermite curve: it meets both values with the given slopes, which count per unit of
    // time and so are multiplied by the length. From value 0 at time 0 to 1 at time 2 with flat
    // slopes, time 0.5 gives 0.15625.
    return left * left * ((1 + 2 * share) * from.value + share * length * from.slopeOut) +
           share * share * ((3 - 2 * share) * next->value - left * length * next->slopeIn);
}

float Swing(float share, int swings, float elasticity) {
    // Beyond 1 the factor 1 - share would be negative, and the swinging would grow again.
    if (share >= 1) return 0;
    // With 2 swings, share 0.25 gives 0.75 and share 0.75 gives -0.25, which elasticity 0.4
    // reduces to -0.1.
    const float swing = std::sin(share * static_cast<float>(swings) * 2 * quarterTurn) * (1 - share);
    return swing < 0 ? swing * elasticity : swing;
}
