/*
 * Tests how an adapter loads, shows and retries ads, on a network that does nothing by itself. The
 * fixture registers the services and starts the adapter; a test then asks for ads through Answer,
 * raises the network's events by hand and lets time pass with Play. PuppetNetwork notes when each
 * format was asked for, which shows retries and reloads. Time runs in simulated frames of 0.1 s,
 * so long pauses cost little.
 */
#include <gtest/gtest.h>

#include "ads/MediationAdapter.h"
#include "install/BuildSetting.h"
#include "install/DataBase.h"
#include "install/PerformanceTrace.h"
#include "install/User.h"
#include "kit/AnswerWithin.h"
#include "kit/TimeUtil.h"
#include "outside/OutsideSettings.h"

namespace {

struct NoTraces final : ITraces {
    struct NoTrace final : ITrace {
        void Start() override {}
        void Stop() override {}
        void PutAttribute(const std::string&, const std::string&) override {}
        void IncrementMetric(const std::string&, int) override {}
    };
    std::unique_ptr<ITrace> NewTrace(const std::string&) override { return std::make_unique<NoTrace>(); }
};

// Does only what the test says.
struct PuppetNetwork final : IAdNetwork {
    explicit PuppetNetwork(const Scene& scene) : scene(scene) {}

    Task<std::string> Start(std::string) override { co_return ""; }
    std::string CountryCode() const override { return {}; }
    void SetConsent(bool, bool) override {}
    void Load(AdFormat format, const std::string&) override {
        loads[format].push_back(std::lround(scene.Time().realNow));
    }
    bool IsReady(AdFormat format, const std::string&) const override { return ready.contains(format); }
    // Uses up the ad and raises displayed at once. The test itself raises hidden and rewarded when
    // the ad should end.
    void Show(AdFormat format, const std::string&, const std::string&) override {
        ready.erase(format);
        displayed.Raise({format});
    }
    void Hide(AdFormat, const std::string&) override {}
    void Place(AdFormat, Vector2, std::optional<float>) override {}
    Task<std::string> AskForBid(AdFormat, std::string) override { co_return ""; }

    void Deliver(AdFormat format) {
        // Before the event, so that a listener who asks IsReady gets yes.
        ready.insert(format);
        loaded.Raise({format});
    }

    const Scene& scene;
    std::set<AdFormat> ready;
    std::map<AdFormat, std::vector<long>> loads;  // the seconds at which they were asked for
};

}  // namespace

struct MediationAdapterTest : testing::Test {
    MediationAdapterTest() {
        build._interstitial_aos = build._rewardedVideo_aos = build._banner_aos = build._mrec_aos = "unit";
        scene.services.Register(build);
        scene.services.Register(outside);
        scene.services.Register(values);
        scene.services.Register(user);
        scene.services.Register(measurements);
        scene.services.Register<IAdNetwork>(network);
        // After the services, which it works with. Init asks for the first interstitial and the
        // first film, so the counts of their loads begin at 1; a banner is not asked for yet.
        ads = &scene.Root().AddChild("Ads").Add<MediationAdapter>();
        Answer<bool>(ads->Init([](const AdInfo&) {}));
        Play(0);
    }
    // The members declared after scene die before it. Its objects must go first, or they would
    // outlive the network and the values they use.
    ~MediationAdapterTest() override { scene.Root().Destroy(); }

    void Play(float seconds) {
        // One frame more than the seconds need: Play(0) is a single frame, and Play(65) takes 65.1
        // s.
        for (float left = seconds; left >= 0; left -= 0.1f) scene.Frame(0.1f);
    }
    // The question runs up to its first wait before this returns, so an immediate answer can be
    // read at once. Until there is one, the optional is empty.
    template <class T> std::shared_ptr<std::optional<T>> Answer(Task<T> question) {
        const auto answer = std::make_shared<std::optional<T>>();
        scene.Run(KeepAnswer(std::move(question), answer));
        return answer;
    }

    Scene scene;
    SmallFiles files{scene.log, ""};
    BuildSetting build;
    OutsideSettings outside;
    DataBase values{scene.log};
    User user{scene, files};
    NoTraces traces;
    PerformanceTrace measurements{traces, scene.log};
    PuppetNetwork network{scene};
    MediationAdapter* ads = nullptr;
};

TEST_F(MediationAdapterTest, WhatCantBeLoadedIsAskedForLessAndLessOften) {
    for (int failure = 0; failure < 8; ++failure) {
        network.loadFailed.Raise({AdFormat::Interstitial}, {});
        Play(65);
    }
    std::vector<long> pauses;
    const std::vector<long>& loads = network.loads[AdFormat::Interstitial];
    // loads[0] comes from Init; loads[i] follows failure i - 1, which was raised 65.1 * (i - 1) s
    // after the start. What is left is the pause, doubling from 2 s up to 64 s. Play(65) is just
    // longer than the longest.
    for (std::size_t i = 1; i < loads.size(); ++i) pauses.push_back(loads[i] - std::lround(65.1 * (i - 1)));
    const std::vector<long> wanted{2, 4, 8, 16, 32, 64, 64, 64};
    ASSERT_EQ(pauses.size(), wanted.size());
    for (std::size_t i = 0; i < wanted.size(); ++i) EXPECT_NEAR(pauses[i], wanted[i], 2) << i;

    // Films have a pause of their own, between 4 and 6 s, whatever the interstitial went through.
    network.loadFailed.Raise({AdFormat::RewardedVideo}, {});
    Play(4);
    EXPECT_EQ(network.loads[AdFormat::RewardedVideo].size(), 1u);
    Play(2);
    EXPECT_EQ(network.loads[AdFormat::RewardedVideo].size(), 2u);
}

TEST_F(MediationAdapterTest, WhoCantWaitForTheNextTryTakesItsPlace) {
    network.loadFailed.Raise({AdFormat::Interstitial}, {});
    // Loads at once instead of waiting for the retry that is due after 2 s. That retry must then
    // be dropped, or there would be three loads.
    Answer(ads->ShowInterstitial("", true, 5));
    ads->LoadBanner(BannerPosiiton::TOP, {});
    ads->ShowBanner();
    Play(10);
    EXPECT_EQ(network.loads[AdFormat::Interstitial].size(), 2u);
    EXPECT_EQ(network.loads[AdFormat::Banner].size(), 1u) << "it is on its way";
}

TEST_F(MediationAdapterTest, EachWhoAsksForAFilmGetsHisOwnAnswer) {
    EXPECT_EQ(*Answer(ads->ShowRewardedVideo("a", false, 5)), AdCode::FAIL);
    const auto replaced = Answer(ads->ShowRewardedVideo("b", true, 5));
    // Takes the place of b, who hears CANCEL, and runs into its own limit of 5 s.
    const auto late = Answer(ads->ShowRewardedVideo("c", true, 5));
    Play(0);
    EXPECT_EQ(*replaced, AdCode::CANCEL);
    Play(5);
    EXPECT_EQ(*late, AdCode::TIME_OUT);

    const auto watched = Answer(ads->ShowRewardedVideo("d", true, 5));
    Play(2);
    network.Deliver(AdFormat::RewardedVideo);
    // An interstitial is ready too, so f is refused just because d's film is on screen.
    network.Deliver(AdFormat::Interstitial);
    Play(10);
    EXPECT_EQ(*Answer(ads->ShowRewardedVideo("e", true, 5)), AdCode::FAIL) << "he must not take away d's answer";
    EXPECT_EQ(*Answer(ads->ShowInterstitial("f", true, 5)), false);
    network.hidden.Raise({AdFormat::RewardedVideo});
    network.rewarded.Raise({AdFormat::RewardedVideo});  // some tell of it late
    // No answer yet: the adapter waits a little after hidden, or the late reward would be lost.
    EXPECT_FALSE(*watched);
    Play(1);
    EXPECT_EQ(*watched, AdCode::REWARED);
    EXPECT_EQ(network.loads[AdFormat::RewardedVideo].size(), 2u) << "the next one is on its way";

    network.Deliver(AdFormat::RewardedVideo);
    // Needs no waiting, as a film is ready. Closed without a reward, it ends as SUCCESS and not as
    // REWARED.
    const auto skipped = Answer(ads->ShowRewardedVideo("g", false, 0));
    network.hidden.Raise({AdFormat::RewardedVideo});
    Play(1);
    EXPECT_EQ(*skipped, AdCode::SUCCESS);
}

TEST_F(MediationAdapterTest, ARefusedInterstitialNeverComesLater) {
    EXPECT_EQ(*Answer(ads->ShowInterstitial("", false, 5)), false);
    const auto late = Answer(ads->ShowInterstitial("", true, 5));
    Play(6);
    EXPECT_EQ(*late, false);
    network.Deliver(AdFormat::Interstitial);
    Play(1);
    EXPECT_TRUE(ads->IsInterstitialReady()) << "nobody asks for it any more";
    const auto shown = Answer(ads->ShowInterstitial("", true, 5));
    // Longer than the limit of 5 s, which holds for the waiting and not for an ad on screen.
    Play(8);
    network.hidden.Raise({AdFormat::Interstitial});
    Play(0);
    EXPECT_EQ(*shown, true);
    // The time of hidden, one frame of 0.1 s ago.
    EXPECT_EQ(user.LastAdTime, scene.Time().utc - ticksPerSecond / 10);
}

TEST_F(MediationAdapterTest, AFilmMovesTheNextInterstitial) {
    values.Parse<RemoteConfig>(R"([{"id": 1, "key": 1}, {"id": 1, "key": "IS_INTERVAL", "value": "60"},
                                   {"id": 2, "key": "IS_ITV_A_ON", "value": "0"}, {"id": 3, "key": "IS_ITV_A", "value": "20"}])");
    // Seconds after the film until the pause of 60 s is over, for one of 30 s that began so long after the last ad.
    const auto pauseAfter = [&](int secondsBefore) {
        user.LastAdTime = scene.Time().utc - secondsBefore * ticksPerSecond;
        network.displayed.Raise({AdFormat::RewardedVideo});
        Play(30);
        network.hidden.Raise({AdFormat::RewardedVideo});
        // The pause ends 60 s after LastAdTime. If that lies 40 s back, 20 s are left.
        return std::lround(static_cast<double>(user.LastAdTime - scene.Time().utc) / ticksPerSecond) + 60;
    };
    EXPECT_EQ(pauseAfter(100), 60);
    values.UpdateRemoteConfig("IS_ITV_A_ON", "1");
    // The old pause was over, so a new one of 20 s begins. In the next case, 50 of 60 s were left
    // when the film began, more than 20, and they are still left after it.
    EXPECT_EQ(pauseAfter(100), 20);
    EXPECT_EQ(pauseAfter(10), 50) << "the film itself doesn't count";
}
