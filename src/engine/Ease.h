#pragma once
#include <cmath>
#include <string_view>
#include <vector>

// An ease maps the share of the time that has passed to the share of the way.
using Ease = float (*)(float share);
float Linear(float share);
float SmoothStep(float share);
float InQuad(float share);
float OutQuad(float share);
float InOutQuad(float share);
float InCubic(float share);
float OutCubic(float share);
float InOutCubic(float share);
float InQuint(float share);
float OutQuint(float share);
float InSine(float share);
float OutSine(float share);
float InOutSine(float share);
float InBack(float share);
float OutBack(float share);
float OutBounce(float share);

// There and back in one run, and at last exactly where it began.
template <Ease ease = Linear> float Yoyo(float share) { return ease(1 - std::abs(2 * share - 1)); }

// The one that content calls so: "OutQuad"; nullptr if there is none.
Ease EaseNamed(std::string_view name);

// A curve that somebody drew. In content it is the name of an ease, or a list of keys: [[time, value, in, out], ...]
class Curve {
public:
    struct Key {
        float time = 0;
        float value = 0;
        float slopeIn = 0;  // with which the curve arrives here
        float slopeOut = 0;
        auto operator<=>(const Key&) const = default;
    };

    Curve(Ease ease = Linear) : ease(ease) {}
    explicit Curve(std::vector<Key> keys);  // sorted by time

    // Before the first key and after the last, the value stays what it is there.
    float At(float time) const;

private:
    Ease ease = nullptr;
    std::vector<Key> keys;
};

// What is left of a blow after a share of its time: it swings to and fro, ever less, and ends at exactly 0. With
// elasticity 0 it never swings beyond its rest.
float Swing(float share, int swings, float elasticity = 1);
