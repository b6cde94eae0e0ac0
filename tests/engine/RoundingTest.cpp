/*
 * Checks rounding to whole numbers, with ties going to the even neighbour, and arithmetic that
 * stops at the limits of its type instead of wrapping round.
 */
#include <gtest/gtest.h>

#include "engine/Rounding.h"
#include "engine/Saturate.h"

TEST(Rounding, TakesTheEvenOneOfTwoNeighbours) {
    const std::pair<double, int> cases[] = {{0.5, 0},   {1.5, 2},    {2.5, 2}, {-0.5, 0},
                                            {-1.5, -2}, {2.4999, 2}, {2.51, 3}};
    for (const auto& [number, expected] : cases) EXPECT_EQ(RoundHalfEven(number), expected) << number;
}

TEST(Rounding, StaysInRange) {
    EXPECT_EQ(RoundHalfEven(3e9), INT32_MAX);
    EXPECT_EQ(Saturated<std::int64_t>(1e19), INT64_MAX);
    EXPECT_EQ(Saturated<std::int64_t>(-1e19), INT64_MIN);
    // Not-a-number has no nearest limit, so it is expected to become zero.
    EXPECT_EQ(Saturated(std::nan("")), 0);
    EXPECT_EQ(AddSaturated(INT64_MAX, std::int64_t{1}), INT64_MAX);
    EXPECT_EQ(AddSaturated(INT32_MIN, -1), INT32_MIN);
}
