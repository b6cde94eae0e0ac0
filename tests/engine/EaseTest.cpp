/*
 * Walks through the named easings in small steps, and checks a curve at, between and beyond its
 * keys.
 */
#include <gtest/gtest.h>

#include "engine/Ease.h"

TEST(Ease, BeginsAndEndsExactlyAndMakesNoJumps) {
    for (const char* name :
         {"Linear", "SmoothStep", "InQuad", "OutQuad", "InOutQuad", "InCubic", "OutCubic", "InOutCubic", "InQuint",
          "OutQuint", "InSine", "OutSine", "InOutSine", "InBack", "OutBack", "OutBounce"}) {
        const Ease ease = EaseNamed(name);
        EXPECT_NEAR(ease(0), 0, 1e-6) << name;
        EXPECT_NEAR(ease(1), 1, 1e-6) << name;
        // A step of 0.001 may change the value by 0.006, a slope of 6. That leaves room for
        // InQuint, which ends with a slope of 5, but not for a jump.
        for (float share = 0; share < 1; share += 0.001f)
            EXPECT_NEAR(ease(share), ease(share + 0.001f), 0.006f) << name;
    }
    // A name that isn't known gives an empty Ease, which must not be called.
    EXPECT_FALSE(EaseNamed("OutOfOrder"));
}

TEST(Curve, GoesThroughItsKeysWithTheirSlopesAndStaysWhereItEnds) {
    // A key holds its time, value, slope before and slope after. The middle one is at 1 with the
    // value 2, reached with slope 2 and left with slope -1, as the two quotients below measure.
    const Curve curve({{0, 0, 0, 0}, {1, 2, 2, -1}, {3, 0, 0, 0}});
    EXPECT_EQ(curve.At(-1), 0);
    EXPECT_EQ(curve.At(1), 2);
    EXPECT_EQ(curve.At(5), 0);
    EXPECT_NEAR((curve.At(1) - curve.At(0.999f)) / 0.001f, 2, 0.01f);
    EXPECT_NEAR((curve.At(1.001f) - curve.At(1)) / 0.001f, -1, 0.01f);
    EXPECT_THROW(Curve({{1, 0}, {0, 0}}), std::invalid_argument);
}
