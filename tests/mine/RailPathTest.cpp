#include <gtest/gtest.h>

#include "mine/RailPath.h"

static const RailPath corner{{0, 0, 0}, {0, 0, 4}, {3, 0, 4}};

TEST(RailPath, LeadsAroundCornersAndEndsWhereItEnds) {
    EXPECT_EQ(corner.Length(), 7);
    EXPECT_EQ(corner.At(-1), (Vector3{0, 0, 0}));
    EXPECT_EQ(corner.At(5), (Vector3{1, 0, 4}));
    EXPECT_EQ(corner.At(8), (Vector3{3, 0, 4}));
    EXPECT_EQ(RailPath().At(1), Vector3());
}

TEST(RailPath, SplitsIntoTwoThatMeet) {
    const auto [first, second] = corner.SplitAt(5);
    EXPECT_EQ(first.Length(), 5);
    EXPECT_EQ(second.Length(), 2);
    EXPECT_EQ(first.Points().back(), second.Points().front());
    EXPECT_EQ(corner.SplitAt(0).second.Points(), corner.Points());
    EXPECT_EQ(corner.SplitAt(9).second.Points().size(), 0);
}

TEST(RailPath, FindsTheNearestPlaceOnItself) {
    EXPECT_FLOAT_EQ(corner.IndexNear({-2, 0, 1}), 0.25f);
    EXPECT_FLOAT_EQ(corner.IndexNear({1.5f, 0, 9}), 1.5f);
}

TEST(RailPath, CurvesSmoothlyFromEndToEnd) {
    const RailPath curve = corner.Curved();
    EXPECT_EQ(curve.Points().front(), corner.Points().front());
    EXPECT_EQ(curve.Points().back(), corner.Points().back());
    EXPECT_LT(curve.Length(), corner.Length());
    for (float at = 0.2f; at < curve.Length() - 0.2f; at += 0.1f) {
        const Vector3 here = curve.At(at);
        EXPECT_LT(AngleBetween(here - curve.At(at - 0.2f), curve.At(at + 0.2f) - here), 25) << at;
    }
    const RailPath straight{{0, 0, 0}, {0, 0, 1}, {0, 0, 5}};
    EXPECT_EQ(straight.Curved().Points(), straight.Points());
}
