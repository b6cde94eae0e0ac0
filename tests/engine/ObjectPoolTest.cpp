/*
 * Borrows objects from a pool of three and gives them back, while some are destroyed or can't be
 * made. A place is lent, inactive or empty; together they are the capacity. The generator numbers
 * what it makes, so a name tells whether an object is new or used again.
 */
#include <gtest/gtest.h>

#include "engine/ObjectPool.h"
#include "engine/Scene.h"

class ObjectPoolTest : public testing::Test {
protected:
    std::function<SceneObject*()> Generator() {
        return [this] { return canMake ? &scene.Root().AddChild(std::to_string(made++)) : nullptr; };
    }
    Scene scene;
    int made = 0;
    bool canMake = true;
    // Has to be declared last: it calls the generator while it is constructed, and that uses the
    // three members above.
    ObjectPool pool{Generator(), 3};
};

TEST_F(ObjectPoolTest, LendsWhatCameBackLastAndGrowsOnlyIfItMay) {
    SceneObject* last = pool.Get();
    // "0" to "2" were made in advance, and the newest is lent first.
    EXPECT_EQ(last->name, "2");
    EXPECT_TRUE(last->IsActive());
    pool.Get();
    pool.Return(*last);
    pool.Return(*last);  // twice is no more than once
    EXPECT_FALSE(last->IsActive());
    EXPECT_EQ(pool.InactiveCount(), 2);
    EXPECT_EQ(pool.Get(), last);
    pool.Get();
    // All three are out, and without permission to grow there is nothing to give. The next call
    // may grow, which makes "3" and a capacity of 4.
    EXPECT_EQ(pool.Get(false), nullptr);
    EXPECT_EQ(pool.Get()->name, "3");
    EXPECT_EQ(pool.Capacity(), 4);
    canMake = false;
    EXPECT_EQ(pool.Get(), nullptr);
    pool.ReturnAll();
    EXPECT_EQ(pool.InactiveCount(), 4);
}

TEST_F(ObjectPoolTest, WhatSomebodyElseDestroyedLeavesRoomForAnother) {
    const Ref<SceneObject> out = pool.Get();
    // This destroys "0", which was waiting in the pool, and then "2", which was lent. "1" remains,
    // and two places are empty.
    scene.Root().Children().front()->Destroy();
    out->Destroy();
    EXPECT_EQ(pool.Get()->name, "1");
    // Filling an empty place isn't growing, so this works even with false.
    EXPECT_EQ(pool.Get(false)->name, "3");
    EXPECT_EQ(pool.Capacity(), 3);
    pool.Clear();
    EXPECT_TRUE(scene.Root().Children().empty());
    EXPECT_EQ(pool.EmptyCount(), 3);
}

TEST_F(ObjectPoolTest, KeepsToItsCapacity) {
    SceneObject* out = pool.Get();
    pool.Resize(0);
    // What is lent can't be taken away, so a size below that is refused and nothing changes.
    EXPECT_EQ(pool.Capacity(), 3);  // one is out
    pool.Resize(2);
    EXPECT_EQ(pool.InactiveCount(), 1);
    pool.Prepare(1, false);
    EXPECT_EQ(pool.InactiveCount(), 1);
    // Adds five to the one that waits, instead of filling up to five: 6 inactive and 1 lent are 7.
    pool.Prepare(5);
    EXPECT_EQ(pool.Capacity(), 7);
    EXPECT_EQ(pool.InactiveCount(), 6);
    pool.Terminate(*out);
    EXPECT_EQ(pool.EmptyCount(), 1);
    // Now that the lent one is destroyed, nothing is in the way of 0.
    pool.Resize(0);
    EXPECT_TRUE(scene.Root().Children().empty());
}
