#pragma once
#include <cmath>
#include <concepts>
#include <limits>

// Numbers that become narrower, without surprises. What doesn't fit becomes the nearest number that does; what is no
// number at all becomes 0.
template <std::integral Whole = int> Whole Saturated(double number) {
    if (std::isnan(number)) return 0;
    // As a double, the largest number may be rounded up, so that it doesn't fit any more itself.
    if (number >= static_cast<double>(std::numeric_limits<Whole>::max())) return std::numeric_limits<Whole>::max();
    if (number <= static_cast<double>(std::numeric_limits<Whole>::min())) return std::numeric_limits<Whole>::min();
    return static_cast<Whole>(number);
}

// To the nearest whole number; of two that are equally near, to the even one: 0.5 is 0, 1.5 is 2.
template <std::integral Whole = int> Whole RoundHalfEven(double number) {
    const double lower = std::floor(number);
    const double above = number - lower;
    const bool isUp = above > 0.5 || (above == 0.5 && std::fmod(lower, 2) != 0);
    return Saturated<Whole>(isUp ? lower + 1 : lower);
}
