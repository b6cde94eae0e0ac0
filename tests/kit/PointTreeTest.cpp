/*
 * Checks a tree that looks for the nearest point only in the part of the plane where the question
 * falls, so a closer one across a border is not found.
 */
#include <gtest/gtest.h>

#include "kit/PointTree.h"

TEST(PointTree, FindsTheNearestInThePartWhereOneAsks) {
    PointTree<int> tree({0, 0}, {8, 8}, 2);
    EXPECT_TRUE(tree.Add(1, {0, 0}));  // on the border: the part to the lower left has it
    EXPECT_TRUE(tree.Add(2, {-3, -3}));
    EXPECT_FALSE(tree.Add(3, {5, 0}));
    EXPECT_EQ(tree.TryGetNearby({-0.1f, -0.1f}), 1);
    EXPECT_EQ(tree.TryGetNearby({-4, -4}), 2);
    EXPECT_EQ(tree.TryGetNearby({0.1f, 0.1f}), std::nullopt);
    EXPECT_EQ(tree.TryGetNearby({9, 9}), std::nullopt);
    // Adding a known key moves it: once it is removed, the old place no longer answers either.
    tree.Add(2, {3, 3});
    EXPECT_EQ(tree.TryGetNearby({4, 4}), 2);
    tree.Remove(2);
    EXPECT_EQ(tree.TryGetNearby({4, 4}), std::nullopt);
    EXPECT_EQ(tree.TryGetNearby({-4, -4}), 1);

    PointTree<int> single({0, 0}, {1, 1}, 1);
    EXPECT_TRUE(single.Add(1, {50, 0}));
    EXPECT_EQ(single.TryGetNearby({-9, 0}), 1);
    EXPECT_THROW(PointTree<int>({0, 0}, {1, 1}, 0), std::invalid_argument);
}
