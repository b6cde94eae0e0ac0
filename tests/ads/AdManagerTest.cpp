/*
 * Tests when interstitials are allowed and how AdManager treats those who ask for ads. The first
 * test drives an InterstitialPacing of its own with remote values and a wall clock set by hand;
 * the others use the scene's AdManager, which needs Init before it can serve.
 */
#include "AdsTest.h"
#include "ads/AdManager.h"
#include "ads/FakeRVUI.h"
#include "kit/TimeUtil.h"
#include "launch/Framework.h"

struct AdManagerTest : AdsTest {
    void Set(const std::string& key, const std::string& value) { framework->dataBase.UpdateRemoteConfig(key, value); }
    void Wait(int seconds) { scene.SetWallClock(scene.Time().utc + seconds * ticksPerSecond); }
    bool IsAllowed() { return pacing.CheckInterstitial(1, true); }

    InterstitialPacing pacing{framework->dataBase, bootstrap->preferences, framework->user, scene.log};
};

TEST_F(AdManagerTest, RemoteValuesSayWhenAnInterstitialMayCome) {
    EXPECT_FALSE(pacing.CheckInterstitial(9, false)) << "as shipped, there are none";
    Set("IS_ON", "1");
    Set("IS_START_LV", "2");
    EXPECT_FALSE(IsAllowed());
    // With false, level 1 passes although IS_START_LV is 2, and the call doesn't count as an
    // interstitial: the next one is still the first.
    EXPECT_TRUE(pacing.CheckInterstitial(1, false));

    Set("IS_START_LV", "1");
    Set("IS_INTERVAL", "2");
    Set("IS_N_SECSHOW", "60;2");
    EXPECT_TRUE(IsAllowed()) << "the first on an installation needs no pause";
    EXPECT_FALSE(IsAllowed());
    Wait(4);
    EXPECT_FALSE(IsAllowed()) << "the least pause is 5 s";
    Wait(1);
    EXPECT_TRUE(IsAllowed());
    // Seconds since the first one: 0 yes, 4 no, 5 yes, yes again and then no, 65 yes.
    EXPECT_TRUE(IsAllowed());
    EXPECT_FALSE(IsAllowed()) << "two more within a minute";
    Wait(60);
    EXPECT_TRUE(IsAllowed());

    for (const char* broken : {"60", "", "many;few"}) {
        Set("IS_N_SECSHOW", broken);
        Wait(61);
        EXPECT_TRUE(IsAllowed()) << broken;
        EXPECT_FALSE(IsAllowed()) << broken;
    }
}

TEST_F(AdManagerTest, WhoeverIsDroppedNeverHearsAndTheNextOneIsServed) {
    auto& ads = scene.services.Get<AdManager>();
    AnswerOf(ads.Init());
    // An empty optional means no answer at all, which is something else than the answer false.
    const auto dropped = std::make_shared<std::optional<bool>>();
    scene.Run(KeepAnswer(ads.ShowInterstitial("", true), dropped));
    EXPECT_TRUE(ads.IsBusy());
    ads.HideInterstitial();
    EXPECT_FALSE(ads.IsBusy());
    Play(10);
    EXPECT_FALSE(*dropped);
    EXPECT_FALSE(ui.Root().FindFirst<FakeRVUI>());
    AnswerOf(ads.ShowInterstitial("", true), 1);
    EXPECT_TRUE(ui.Root().FindFirst<FakeRVUI>());
}

TEST_F(AdManagerTest, AnswersAtOnceWhileThereAreNoAds) {
    auto& ads = scene.services.Get<AdManager>();
    EXPECT_EQ(AnswerOf(ads.ShowRewardedVideo("bomb", true, 5), 0.1f), AdCode::FAIL) << "it has not begun";
    AnswerOf(ads.Init());
    ads.IsDisableAds = true;
    EXPECT_EQ(AnswerOf(ads.ShowRewardedVideo("bomb", true, 5), 0.1f), AdCode::FAIL);
    // Equal to false only if an answer came within 0.1 s; silence would be an empty optional.
    EXPECT_EQ(AnswerOf(ads.ShowInterstitial("", true), 0.1f), false);
}
