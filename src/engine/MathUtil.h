#pragma once
#include <algorithm>
#include <cmath>

#include "engine/Vector3.h"

struct MathUtil {
    // How far into its round something is that begins again after each length.
    static double Repeat(double t, double length) {
        return std::clamp(t - std::floor(t / length) * length, 0.0, length);
    }

    // There and back: 0 at first, all of the length after one length, 0 after two.
    static double PingPong(double t, double length) { return length - std::abs(Repeat(t, 2 * length) - length); }

    // From start to end, bent towards a point that it doesn't touch.
    static Vector3 Calc_Bezier(Vector3 start, Vector3 middle, Vector3 end, float factor) {
        const float left = 1 - factor;
        return start * (left * left) + middle * (2 * left * factor) + end * (factor * factor);
    }
};
