#pragma once
#include <cmath>

#include "engine/graphics/Bitmap.h"

// The mean difference of a colour, of 255.
inline double Distance(const Bitmap& a, const Bitmap& b) {
    if (a.pixels.size() != b.pixels.size()) return 255;
    double sum = 0;
    for (std::size_t i = 0; i < a.pixels.size(); ++i) sum += std::abs(a.pixels[i] - b.pixels[i]);
    return sum / (a.width * a.height * 3);
}
