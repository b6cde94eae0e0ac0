/*
 * Runs animations on one object in a scene, stops the clock on the way and compares position or
 * scale with what the easing gives. On the way a tolerance is allowed, at the end none.
 */
#include "TestGame.h"
#include "engine/Animate.h"

class AnimateTest : public TestGame {
protected:
    SceneObject& thing = scene.Root().AddChild("Thing", {1, 0, 0});
};

TEST_F(AnimateTest, JumpsOverTheWayAndLandsExactly) {
    const Running jump = scene.Run(JumpTo(thing, {3, 1, 0}, 2, 0.5f, Linear));
    Play(0.25f);
    // Half of the time: x is midway from 1 to 3, and y is midway from 0 to 1 with the full height
    // of 2 on top, so 2.5.
    EXPECT_NEAR(thing.Position().x, 2, 0.1f);
    EXPECT_NEAR(thing.Position().y, 2.5f, 0.1f);
    Play(0.3f);
    EXPECT_EQ(thing.Position(), (Vector3{3, 1, 0}));
    EXPECT_FALSE(jump.IsRunning());
}

TEST_F(AnimateTest, GoesThereAndBackInOneRun) {
    scene.Run(MoveTo(thing, {5, 0, 0}, 1, Yoyo<OutQuad>));
    Play(0.25f);
    // Out and back share the one second, so this is half of the way out: OutQuad(0.5) is 0.75, and
    // 1 + 4 * 0.75 is 4.
    EXPECT_NEAR(thing.Position().x, 4, 0.1f);
    Play(0.25f);
    EXPECT_NEAR(thing.Position().x, 5, 0.1f);
    Play(0.6f);
    EXPECT_EQ(thing.Position(), (Vector3{1, 0, 0}));
}

TEST_F(AnimateTest, APunchSwingsAndLeavesNothingBehindEvenIfItIsStopped) {
    float widest = 0;
    float narrowest = 2;
    Running punch = scene.Run(PunchScale(thing, {.strength = {0.5f, 0, 0}, .seconds = 0.5f}));
    // 20 frames are a third of a second, so the punch of half a second is still swinging when it
    // is stopped.
    for (int i = 0; i < 20; ++i) {
        Play(1 / 60.0f);
        widest = std::max(widest, thing.Scale().x);
        narrowest = std::min(narrowest, thing.Scale().x);
    }
    EXPECT_GT(widest, 1.3f);
    EXPECT_LT(narrowest, 0.8f);
    punch.Stop();
    EXPECT_EQ(thing.Scale(), (Vector3{1, 1, 1}));
}
