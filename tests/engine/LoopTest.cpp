/*
 * Drives loops and waits by hand in frames of a quarter second, which makes the results exact:
 * four frames are one second.
 */
#include <gtest/gtest.h>

#include "engine/Loop.h"
#include "engine/Scene.h"
#include "engine/Waits.h"

class LoopTest : public testing::Test {
protected:
    std::vector<float> Shares(Rhythm rhythm, int frames) {
        std::vector<float> shares;
        Running loop = scene.Run(Loop(rhythm, [&](float share) { shares.push_back(share); }));
        for (int i = 0; i < frames; ++i) scene.Frame(0.25f);
        // A loop doesn't end by itself, and its callback writes to a local list, so it has to stop
        // before that list is gone.
        loop.Stop();
        return shares;
    }
    Scene scene;
};

TEST_F(LoopTest, BeginsAnewOrComesBackFirst) {
    EXPECT_EQ(Shares({}, 5), (std::vector<float>{0.25f, 0.5f, 0.75f, 0, 0.25f}));
    // There and back share the second, so each frame covers half of a way.
    EXPECT_EQ(Shares({.isYoyo = true}, 5), (std::vector<float>{0.5f, 1, 0.5f, 0, 0.5f}));
    // Four frames give three values: after the first the loop stands at -0.25, and nothing is told
    // before 0.
    EXPECT_EQ(Shares({.begin = -0.5f}, 4), (std::vector<float>{0, 0.25f, 0.5f}));
    scene.timeScale = 0;
    // With the time scale at 0 the real clock goes on, while the loop below stays where it began.
    EXPECT_EQ(Shares({.clock = Clock::Real}, 1), std::vector<float>{0.25f});
    EXPECT_EQ(Shares({.begin = 0.5f}, 2), (std::vector<float>{0.5f, 0.5f}));
}

// Takes the flag by reference, because the caller changes it while the wait is running.
static Task<> WaitWith(bool isOr, float seconds, const bool& isTrue, int& asked) {
    const auto condition = [&] {
        ++asked;
        return isTrue;
    };
    if (isOr)
        co_await SecondsOrUntil(seconds, condition);
    else
        co_await SecondsAndUntil(seconds, condition);
}

TEST_F(LoopTest, AWaitEndsWithItsTimeOrItsConditionOrBoth) {
    // Counts the frames until the wait ends, with 100 as the limit. The flag is set after the
    // given frame, so the wait sees it in the next one: 2 gives 3, and 10 gives 11. If it is true
    // from the start, a wait for either ends without a frame.
    const auto frames = [&](bool isOr, float seconds, int trueInFrame) {
        bool isTrue = trueInFrame == 0;
        int asked = 0;
        const Running wait = scene.Run(WaitWith(isOr, seconds, isTrue, asked));
        int frame = 0;
        for (; wait.IsRunning() && frame < 100; isTrue |= ++frame >= trueInFrame) scene.Frame(0.25f);
        return frame;
    };
    EXPECT_EQ(frames(true, 1, 0), 0);
    EXPECT_EQ(frames(true, 1, 2), 3);
    EXPECT_EQ(frames(true, 1, 50), 4);
    // Here both are needed: the condition holds at once, but the second still takes its four
    // frames.
    EXPECT_EQ(frames(false, 1, 0), 4);
    EXPECT_EQ(frames(false, 1, 10), 11);
    EXPECT_EQ(frames(false, 0, 0), 0);
}
