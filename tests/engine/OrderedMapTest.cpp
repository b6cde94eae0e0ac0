/*
 * Checks the map and the set on small literal cases: the order of walking after overwriting,
 * removing and adding again, pointers that outlive growth and a move, and copies that go their own
 * way. Each test builds its own containers, so the tests can run in any order.
 */
#include <gtest/gtest.h>

#include "engine/OrderedMap.h"
#include "engine/OrderedSet.h"

static std::vector<int> KeysOf(const OrderedMap<int, int>& map) {
    std::vector<int> keys;
    for (const auto& [key, value] : map) keys.push_back(key);
    return keys;
}

TEST(OrderedMap, IsWalkedInTheOrderInWhichItsKeysCame) {
    OrderedMap<int, int> map{{7, 1}, {3, 2}, {5, 3}};
    map[3] = 20;  // keeps its place
    map.Remove(7);
    map[7] = 10;  // comes anew
    EXPECT_EQ(KeysOf(map), (std::vector{3, 5, 7}));
    // The condition looks at values, not keys: the entries are now 3→20, 5→3, 7→10, so key 5 goes
    // and key 3 stays.
    map.RemoveIf([](const auto& entry) { return entry.second == 3; });
    EXPECT_EQ(KeysOf(map), (std::vector{3, 7}));
    EXPECT_FALSE(map.Contains(5));
    EXPECT_EQ(map.GetOr(3, 0), 20);
    EXPECT_EQ(map.GetOr(5, -1), -1);
}

TEST(OrderedMap, CopiesShareNothingAndEntriesStayWhereTheyAre) {
    OrderedMap<int, int> map{{1, 1}};
    int* first = map.Find(1);
    for (int i = 2; i < 1000; ++i) map[i] = i;
    EXPECT_EQ(map.Find(1), first);
    OrderedMap<int, int> copy = map;
    copy[1] = 5;
    copy.Remove(2);
    EXPECT_EQ(map.GetOr(1, 0), 1);
    EXPECT_EQ(map.GetOr(2, 0), 2);
    const OrderedMap<int, int> moved = std::move(map);
    EXPECT_EQ(moved.Find(1), first);
    EXPECT_EQ(moved.GetOr(999, 0), 999);
}

TEST(OrderedSet, HoldsEachThingOnce) {
    OrderedSet<int> set{4, 2, 4};
    EXPECT_FALSE(set.Add(2));
    EXPECT_TRUE(set.Add(9));
    EXPECT_TRUE(set.Remove(4));
    EXPECT_EQ(set, (OrderedSet<int>{2, 9}));
}
