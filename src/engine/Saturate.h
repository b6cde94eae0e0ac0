#pragma once
#include <algorithm>
#include <concepts>
#include <cstdint>
#include <limits>

// The sum, or the largest or smallest number there is: what a player has must never turn into a debt.
template <std::integral T> constexpr T AddSaturated(T a, std::type_identity_t<T> b) {
    T sum = 0;
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    return b > 0 ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}

constexpr int ClampToInt(std::int64_t number) {
    return static_cast<int>(
        std::clamp<std::int64_t>(number, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}
