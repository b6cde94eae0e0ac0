/*
 * Checks that waits with a limit go by real time, whether the game stands still, runs normally or
 * runs four times as fast.
 */
#include <gtest/gtest.h>

#include "kit/AnswerWithin.h"
#include "kit/PassFlag.h"

static Task<int> Late(float seconds) {
    // On the game's clock this would never end at speed 0.
    co_await Seconds(seconds, Clock::Real);
    co_return 7;
}

static Task<> Ask(Scene& scene, float seconds, std::optional<int>& answer, double& end) {
    answer = co_await AnswerWithin(scene, 1, Late(seconds));
    end = scene.Time().realNow;
}

TEST(Answers, AreWaitedForNoLongerThanAllowedHoweverFastTheGameRuns) {
    for (const float speed : {0.0f, 1.0f, 4.0f}) {
        Scene scene;
        scene.timeScale = speed;
        PassFlag late, good, bad;
        for (PassFlag* flag : {&late, &good, &bad}) scene.Run(flag->Wait(1));
        std::optional<int> soon, never;
        double soonAt = 0, neverAt = 0;
        scene.Run(Ask(scene, 0.5f, soon, soonAt));
        scene.Run(Ask(scene, 5, never, neverAt));
        // Twenty frames make two seconds: past the limit of one, but short of the five that the
        // slow answer needs. The flags are set after half a second, in time.
        for (int i = 0; i < 20; ++i) {
            if (i == 5) good.SetPassed(true);
            if (i == 5) bad.SetPassed(false);
            scene.Frame(0.1f);
        }
        EXPECT_EQ(late.Result(), PassFlag::EResult::Timeout);
        EXPECT_TRUE(good.IsPassed());
        EXPECT_EQ(bad.Result(), PassFlag::EResult::Failed);
        EXPECT_EQ(soon, 7);
        EXPECT_NEAR(soonAt, 0.6, 0.11);
        EXPECT_EQ(never, std::nullopt);
        EXPECT_NEAR(neverAt, 1.1, 0.11);
    }
}
