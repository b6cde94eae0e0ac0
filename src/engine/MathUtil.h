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

    // How far a number is from a to b: 0 up to a, 1 from b on.
    static float Calc_Percent_Between_A_and_B(float a, float b, float factor) {
        const float way = b - a;
        if (std::abs(way) <= 1e-6f * std::max(std::abs(a), std::abs(b))) return factor < a ? 0 : 1;
        return std::clamp((factor - a) / way, 0.0f, 1.0f);
    }

    // From start to end, bent towards a point that it doesn't touch.
    static Vector3 Calc_Bezier(Vector3 start, Vector3 middle, Vector3 end, float factor) {
        const float left = 1 - factor;
        return start * (left * left) + middle * (2 * left * factor) + end * (factor * factor);
    }
};
