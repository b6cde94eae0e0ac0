/*
 * Gradient noise on a square grid. A place is split into its cell and its position inside it; each
 * of the four corners gives a slope picked by a hash of its coordinates, and faded shares blend
 * these first along x, then along y.
 */
#include "engine/Noise.h"

#include <cmath>
#include <cstdint>

// How much a corner of a square contributes to a place that lies (x, y) from it: it slopes in a direction of its own.
static float Slope(std::int32_t cornerX, std::int32_t cornerY, float x, float y) {
    // Unsigned, because these products are meant to wrap around.
    std::uint32_t mixed =
        static_cast<std::uint32_t>(cornerX) * 0x9e3779b1u ^ static_cast<std::uint32_t>(cornerY) * 0x85ebca6bu;
    mixed = (mixed ^ mixed >> 15) * 0x2c1b3c6du;
    mixed = (mixed ^ mixed >> 12) * 0x297a2d39u;
    switch ((mixed ^ mixed >> 15) & 7) {
        case 0: return x + y;
        case 1: return x - y;
        case 2: return -x + y;
        case 3: return -x - y;
        case 4: return x;
        case 5: return -x;
        case 6: return y;
        default: return -y;
    }
}

// Flat at both ends, so that neighbouring cells meet without a crease: 0 stays 0, 0.5 stays 0.5, 1
// stays 1.
static float Fade(float share) { return share * share * share * (share * (share * 6 - 15) + 10); }

float Noise(float x, float y) {
    const auto left = static_cast<std::int32_t>(std::floor(x));
    const auto bottom = static_cast<std::int32_t>(std::floor(y));
    const float inX = x - std::floor(x);
    const float inY = y - std::floor(y);
    const float shareX = Fade(inX);
    const auto along = [&](std::int32_t row, float y) {
        const float from = Slope(left, row, inX, y);
        return from + (Slope(left + 1, row, inX - 1, y) - from) * shareX;
    };
    const float low = along(bottom, inY);
    const float height = low + (along(bottom + 1, inY - 1) - low) * Fade(inY);
    // At a corner the height is 0, which becomes 0.5 here.
    return std::fmin(std::fmax(height * 0.5f + 0.5f, 0), 1);
}
