#pragma once
#include <cmath>
#include <limits>

#include "data/PermilleUtility.h"
#include "data/tables/BuffDetailData.h"

// What a buff makes of a value; without a buff, it stays.
struct BuffValueCalculator {
    static float Apply(const BuffDetailData* detail, float baseValue) {
        if (!detail) return baseValue;
        switch (detail->ValueMode) {
            case BuffValueMode::Add: return baseValue + static_cast<float>(detail->Value);
            case BuffValueMode::Multiply: return baseValue * PermilleUtility::ToMultiplier(detail->Value);
            case BuffValueMode::Override: return static_cast<float>(detail->Value);
            case BuffValueMode::Unlimited: return std::numeric_limits<float>::max();
            default: return baseValue;
        }
    }

    // Rounded up.
    static int Apply(const BuffDetailData* detail, int baseValue) {
        if (!detail) return baseValue;
        constexpr int most = std::numeric_limits<int>::max();
        const float value = std::ceil(Apply(detail, static_cast<float>(baseValue)));
        return value >= static_cast<float>(most) ? most : static_cast<int>(value);
    }
};
