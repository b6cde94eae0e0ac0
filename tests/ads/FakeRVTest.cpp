#include "AdsTest.h"
#include "ads/FakeRVImplement.h"
#include "ads/FakeRVUI.h"
#include "ads/FakeRewardAdsImplement.h"

struct FakeRVTest : AdsTest {
    FakeRVTest() {
        for (const auto& [event, name] :
             {std::pair(&films.AdLoaded, "loaded"), std::pair(&films.AdOpened, "opened"),
              std::pair(&films.UserEarnedReward, "reward"), std::pair(&films.AdClosed, "closed")})
            heard.push_back(event->Subscribe([this, name = name](const std::string& id) { Hear(name, id); }));
        heard.push_back(films.AdLoadFailed.Subscribe([this](auto& id, auto why) { Hear(ToText(why), id); }));
        heard.push_back(films.AdShowFailed.Subscribe([this](auto& id, auto why) { Hear(ToText(why), id); }));
    }
    void Hear(const std::string& what, const std::string& id) { told += what + " " + id + "; "; }

    void Load() {
        AnswerOf(films.InitializeAsync());
        EXPECT_EQ(AnswerOf(films.LoadAsync("bomb")), EFakeRVLoadResult::Success);
        told.clear();
    }

    FakeRVImplement films{scene, {.randomSeed = 1}};
    std::string told;
    // Declared last and so destroyed first, before told and films, which the listeners use.
    std::vector<Subscription> heard;
};

TEST_F(FakeRVTest, AFilmIsLoadedForOnePlaceAndSeenOnce) {
    EXPECT_EQ(AnswerOf(films.LoadAsync("bomb")), EFakeRVLoadResult::NotInitialized);
    EXPECT_EQ(AnswerOf(films.ShowAsync("bomb")), EFakeRVShowResult::ShowFailed);
    Load();
    EXPECT_EQ(AnswerOf(films.LoadAsync("bomb")), EFakeRVLoadResult::AlreadyLoaded);
    EXPECT_EQ(AnswerOf(films.ShowAsync("")), EFakeRVShowResult::NotReady);
    films.SetNextScenario(EFakeRVScenario::ForceCompleted);
    // Half a second is enough, as a forced end doesn't wait for the countdown of 15 s.
    EXPECT_EQ(AnswerOf(films.ShowAsync("bomb"), 0.5f), EFakeRVShowResult::Completed);
    EXPECT_EQ(told, "NotReady default; opened bomb; reward bomb; closed bomb; ");
    EXPECT_FALSE(films.IsReady("bomb"));
}

TEST_F(FakeRVTest, TheNextOneEndsAsWanted) {
    Load();
    films.SetNextScenario(EFakeRVScenario::ForceNoFill);
    EXPECT_EQ(AnswerOf(films.LoadAsync("gold")), EFakeRVLoadResult::NoFill);
    // The load in between succeeds and leaves this scenario for the show. Bomb's film, loaded
    // before, isn't touched by what happens to gold.
    films.SetNextScenario(EFakeRVScenario::ForceShowFailed);
    EXPECT_EQ(AnswerOf(films.LoadAsync("gold")), EFakeRVLoadResult::Success);
    EXPECT_EQ(AnswerOf(films.ShowAsync("gold")), EFakeRVShowResult::ShowFailed);
    films.SetNextScenario(EFakeRVScenario::ForceSkipped);
    EXPECT_EQ(AnswerOf(films.ShowAsync("bomb")), EFakeRVShowResult::Skipped);
    EXPECT_EQ(told, "NoFill gold; loaded gold; ShowFailed gold; opened bomb; closed bomb; ");
}

TEST_F(FakeRVTest, ThePlayerSeesACountdownAndCanSkipOrTakeHisReward) {
    const auto result = std::make_shared<std::optional<EFakeRVShowResult>>();
    for (const bool isPatient : {false, true}) {
        Load();
        result->reset();
        scene.Run(KeepAnswer(films.ShowAsync("bomb"), result));
        Play(0.1f);
        // 15 s are left until the reward and 5 until the film can be skipped.
        EXPECT_TRUE(Sees("15") && Sees("5") && Sees("REWARD AT 15s") && Sees("bomb"));
        EXPECT_TRUE(Sees("FORCE SKIP")) << "for developers";
        Tap("5");
        EXPECT_FALSE(*result) << "it only counts yet";
        EXPECT_EQ(scene.timeScale, 0);
        // The countdown goes on although timeScale is 0. After 6 s the skip is open but the reward
        // isn't; after 30 s the reward is. Closing must set timeScale back to 1, or the game would
        // stand still.
        Play(isPatient ? 30 : 6);
        Tap(isPatient ? "GET REWARD" : "SKIP  X");
        EXPECT_EQ(*result, isPatient ? EFakeRVShowResult::Completed : EFakeRVShowResult::Skipped);
        EXPECT_EQ(scene.timeScale, 1);
        EXPECT_TRUE(SeenTexts().empty());
    }
}

TEST_F(FakeRVTest, ClosesWithWhoeverOwnsIt) {
    Load();
    const auto result = std::make_shared<std::optional<EFakeRVShowResult>>();
    scene.Run(KeepAnswer(films.ShowAsync("bomb"), result));
    Play(1);
    // Whoever waits for the film must get an answer even now, so it ends as skipped. The short
    // Play lets him receive it.
    films.Dispose();
    Play(0.1f);
    EXPECT_EQ(*result, EFakeRVShowResult::Skipped);
    EXPECT_TRUE(SeenTexts().empty());
    EXPECT_FALSE(films.IsReady("bomb"));
}

// Ranges below 0 become 0, a rate of 3 becomes 1, and the skip can't come later than the reward:
// 10 is drawn down to 4.
TEST(FakeRVOptions, MakesSenseOfWhateverWasSet) {
    FakeRVOptions options{
        .loadDelayRange = {-1, -2}, .noFillRate = 3, .skipAvailableAtSeconds = 10, .rewardAtSeconds = 4};
    options.Normalize();
    EXPECT_EQ(options.loadDelayRange, (Vector2{0, 0}));
    EXPECT_EQ(options.noFillRate, 1);
    EXPECT_EQ(options.skipAvailableAtSeconds, 4);
}

// Films without anybody who sells them, as the game shows them with UseRewardAdsSdk off.
TEST_F(AdsTest, OneFilmAtATimeAndOneAnswerForAllWhoWaitForIt) {
    auto fake = std::make_unique<FakeRVImplement>(scene, FakeRVOptions{.adDurationSeconds = 2, .suppressUI = true});
    // Taken before the service gets ownership; it is valid as long as the service keeps the film.
    FakeRVImplement& films = *fake;
    auto& service = scene.Root().AddChild("Films").Add<RewardAdsService>();
    service.Begin(std::make_unique<FakeRewardAdsImplement>(std::move(fake)));
    EXPECT_EQ(AnswerOf(service.ShowAsync("bomb")), RewardAdsResult::NotReady);

    int loads = 0;
    const Subscription loaded = films.AdLoaded.Subscribe([&](const std::string&) { ++loads; });
    const auto first = std::make_shared<std::optional<RewardAdsLoadResult>>();
    // Still loading when the next line asks for the same film: both get Success from a single
    // load.
    scene.Run(KeepAnswer(service.PreloadAsync("bomb"), first));
    EXPECT_EQ(AnswerOf(service.PreloadAsync("bomb")), RewardAdsLoadResult::Success);
    EXPECT_EQ(*first, RewardAdsLoadResult::Success);
    EXPECT_EQ(loads, 1);

    const auto shown = std::make_shared<std::optional<RewardAdsResult>>();
    // While this film of 2 s runs, a second show is Busy and a preload for another place is
    // InProgress. Play(3) outlasts it.
    scene.Run(KeepAnswer(service.ShowAsync("bomb"), shown));
    EXPECT_EQ(AnswerOf(service.ShowAsync("bomb")), RewardAdsResult::Busy);
    EXPECT_EQ(AnswerOf(service.PreloadAsync("gold")), RewardAdsLoadResult::InProgress);
    Play(3);
    EXPECT_EQ(*shown, RewardAdsResult::Rewarded);
    // The film for bomb has been seen, so this preload needs a new load, which finds nothing.
    films.SetNextScenario(EFakeRVScenario::ForceNoFill);
    EXPECT_EQ(AnswerOf(service.PreloadAsync("bomb")), RewardAdsLoadResult::NoFill);
}
