#pragma once
#include <cstdint>
#include <limits>

// Sheets give shares in thousandths: 1500 is one and a half.
struct PermilleUtility {
    static constexpr int Scale = 1000;

    static constexpr float ToMultiplier(int permilleValue) { return float(permilleValue) / Scale; }

    // The share of an amount, halves rounded up. False when that is nothing, or more than an int holds.
    static constexpr bool TryCalculateRoundedValue(int baseValue, int permilleValue, int& result) {
        result = 0;
        if (baseValue < 1 || permilleValue < 1) return false;
        const std::int64_t rounded = (std::int64_t(baseValue) * permilleValue + Scale / 2) / Scale;
        if (rounded < 1 || rounded > std::numeric_limits<int>::max()) return false;
        result = int(rounded);
        return true;
    }
};
