/*
 * Steps the dynamite controller by hand, without miner or scene. Ticks tell it about the rock and
 * the thumb, the Notify calls play the part of the animation, and a counter stands for the
 * placing, which takes a cast of 3 seconds.
 */
#include <gtest/gtest.h>

#include "player/PlayerDynamiteController.h"

class PlayerDynamiteTest : public testing::Test {
protected:
    void Hold(float seconds, bool hasRock = true, bool isThumbAhead = true) {
        dynamite.Tick(seconds, hasRock, isThumbAhead);
    }

    int placed = 0;
    PlayerDynamiteController dynamite{3, [this] { ++placed; }};
};

TEST_F(PlayerDynamiteTest, IsPlacedWhenTheHandLetsGoAndGoneWhenHeStandsUp) {
    // A rock alone begins nothing while his hand is empty.
    Hold(1);
    EXPECT_FALSE(dynamite.IsEquipped());
    dynamite.Equip();
    Hold(0.1f, false);
    EXPECT_FALSE(dynamite.IsCasting());
    Hold(0.1f);
    EXPECT_TRUE(dynamite.IsCasting());
    dynamite.NotifyInstallAnimationFinished();  // too early
    Hold(1.5f);
    // 1.5 of 3 seconds make one half. The tick that began the cast added nothing, and the early
    // finish changed nothing.
    EXPECT_EQ(dynamite.CastProgress(), 0.5f);
    dynamite.NotifyInstallAnimationEvent();
    dynamite.NotifyInstallAnimationEvent();
    EXPECT_EQ(placed, 1);
    Hold(2, false, false);  // the rock may break now
    EXPECT_EQ(dynamite.CastProgress(), 1);
    dynamite.NotifyInstallAnimationFinished();
    EXPECT_FALSE(dynamite.IsEquipped());
    EXPECT_EQ(dynamite.CastProgress(), 0);
}

TEST_F(PlayerDynamiteTest, StaysInHisHandIfTheRockIsGoneOrTheThumbPullsAway) {
    dynamite.Equip();
    // First the rock goes while the thumb stays ahead, then the rock stays while the thumb pulls
    // away. Equip is called once, so the second round also needs the stick to have survived the
    // first.
    for (const bool hasRock : {false, true}) {
        Hold(0.1f);
        Hold(1);
        Hold(0.1f, hasRock, !hasRock);
        EXPECT_TRUE(dynamite.IsEquipped());
        EXPECT_FALSE(dynamite.IsCasting());
    }
    EXPECT_EQ(placed, 0);
}
