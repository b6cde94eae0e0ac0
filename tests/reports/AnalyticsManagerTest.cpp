/*
 * Feeds the report manager with funnel steps, ads and stages, and compares what reaches the
 * services as lines of text. TakeTold hands out what has been told since it was last called, so a
 * test works in rounds of acting and taking. Reports made before Init are held back, which is why
 * most tests call Begin first. The counters in the user's data are both a result of the ad reports
 * and the input that decides on milestones.
 */
#include "ReportsTest.h"
#include "install/User.h"
#include "reports/AltAttributionEventSettings.h"
#include "reports/AnalyticsHelper.h"

struct AnalyticsManagerTest : ReportsTest {
    void Begin() {
        framework->session.Initialize();
        reports.Init();
        // Throws away what the start itself reports, so that later comparisons see just what the
        // test has caused.
        TakeTold();
    }
    AdRevenuePaidInfo Ad(AdFormat format, const std::string& unit, double revenue) {
        return {{.format = format, .unit = unit, .placement = "bomb", .network = "net", .revenue = revenue}, "KR"};
    }
    const UserData& Player() { return framework->user.Data(); }
};

TEST_F(AnalyticsManagerTest, WhatComesBeforeItIsReadyWaitsInItsOrder) {
    reports.SendFunnel("Onboarding", "Start", "main_step_001");
    reports.SendVerbose("invalid_ver", {{"version", "1.0.1"}});
    EXPECT_EQ(TakeTold(), Told());
    framework->session.Initialize();
    reports.Init();
    // The second Init must add nothing: the expected list holds the opening reports once, followed
    // by the two waiting calls in the order in which they were made.
    reports.Init();
    EXPECT_EQ(TakeTold(),
              (Told{R"({"to": "attribution", "what": "app_first_open", "session_playtime": 0})",
                    R"({"to": "attribution", "what": "last_session_time", "time_second": 0, "session_playtime": 0})",
                    R"({"to": "design", "what": "property", "build": "1.0.0"})",
                    R"({"to": "design", "what": "property", "custom_dimension_1": "NEW"})",
                    R"({"to": "product", "what": "Onboarding_main_step_001_Start"})",
                    R"({"to": "design", "what": "Onboarding:main_step_001:Start"})",
                    R"({"to": "product", "what": "invalid_ver", "version": "1.0.1", "ab_status": "off"})"}));
}

TEST_F(AnalyticsManagerTest, AStepIsToldOnce) {
    Begin();
    // Three calls lead to four lines, not six: the repeated Start is dropped, while Complete
    // counts as a step of its own. Each step goes to two services, one joining the parts with
    // underscores, the other with colons.
    for (const char* action : {"Start", "Start", "Complete"}) reports.SendFunnel("Tutorial", action, "shop");
    EXPECT_EQ(TakeTold(), (Told{R"({"to": "product", "what": "Tutorial_shop_Start"})",
                                R"({"to": "design", "what": "Tutorial:shop:Start"})",
                                R"({"to": "product", "what": "Tutorial_shop_Complete"})",
                                R"({"to": "design", "what": "Tutorial:shop:Complete"})"}));
}

TEST_F(AnalyticsManagerTest, ReportsCarryTheTestThatThePlayerIsIn) {
    Begin();
    framework->abStatus.SetABStatus("price_test", "B");
    framework->abStatus.testGroup = "friends";
    // Two fields clash with those that the manager adds, and they end differently: the test group
    // of the player replaces "mine", but the status given by the caller stays "own".
    reports.SendVerbose("prompt_ratings", {{"level", 3}, {"testGroup", "mine"}, {"ab_status", "own"}});
    EXPECT_EQ(
        TakeTold(),
        (Told{
            R"({"to": "product", "what": "prompt_ratings", "testGroup": "friends", "ab_status": "own", "ab_config": "price_test_B", "level": 3})"}));
    // A report without a name is dropped.
    reports.SendVerbose("");
    EXPECT_EQ(TakeTold(), Told());
}

TEST_F(AnalyticsManagerTest, OnlyAnAdThatPaidAndIsOursCounts) {
    Begin();
    const std::string film = framework->build.REWARDED_AD_ID(), banner = framework->build.BANNER_AD_ID();
    reports.RevenuePaid(Ad(AdFormat::RewardedVideo, film, 0));
    // Comparisons with a value that is not a number are false, so a test for "zero or less" would
    // let this one through and spoil the sums for good.
    reports.RevenuePaid(Ad(AdFormat::RewardedVideo, film, std::nan("")));
    // This one has paid, but its unit isn't one of the game's own.
    reports.RevenuePaid(Ad(AdFormat::AppOpen, "unknown", 1));
    EXPECT_EQ(TakeTold(), Told());
    EXPECT_EQ(Player().adimpressionCount, 0);

    reports.RevenuePaid(Ad(AdFormat::RewardedVideo, film, 0.5));
    EXPECT_NE(TakeTold(), Told());
    reports.RevenuePaid(Ad(AdFormat::Banner, banner, 0.25));
    EXPECT_EQ(Player().adimpressionCount, 2);
    EXPECT_EQ(Player().rvimpressionCount, 1);
    // 0.5 from the film and 0.25 from the banner. Only the film counts towards the rewarded
    // figures below. These fractions are exact in binary, so comparing for equality is sound.
    EXPECT_EQ(Player().totalIaaRev, 0.75f);
    EXPECT_EQ(Player().totalAdRvRev, 0.5f);
    EXPECT_EQ(Player().lastRvRev, 0.5f);
}

TEST_F(AnalyticsManagerTest, SomeAdsAreMilestonesOnceAndForAll) {
    Begin();
    // Set so that the first ad leads to 4 and 9, which means nothing, and the second to 5 and 10,
    // where both milestones fall together.
    framework->user.Change().rvimpressionCount = 3;
    framework->user.Change().adimpressionCount = 8;
    const auto milestones = [&](AdFormat format, const std::string& unit) {
        reports.RevenuePaid(Ad(format, unit, 0.01));
        std::string all;
        // Cuts each name from "AdImpression_" up to the closing quote and passes over lines
        // without one, so the order of the reports is kept.
        for (const std::string& line : TakeTold())
            if (const std::size_t name = line.find("AdImpression_"); name != line.npos)
                all += line.substr(name, line.find('"', name) - name) + " ";
        return all;
    };
    const std::string film = framework->build.REWARDED_AD_ID();
    EXPECT_EQ(milestones(AdFormat::RewardedVideo, film), "");
    EXPECT_EQ(milestones(AdFormat::RewardedVideo, film), "AdImpression_RewardedVideo_5 AdImpression_All_10 ");
    // The next ad makes the count 5 a second time. The milestone must be remembered by itself, not
    // merely derived from the counter.
    framework->user.Change().rvimpressionCount = 4;
    EXPECT_EQ(milestones(AdFormat::RewardedVideo, film), "") << "that was told";
    // One more ad makes 20 in all, which isn't a milestone.
    framework->user.Change().adimpressionCount = 19;
    EXPECT_EQ(milestones(AdFormat::Banner, framework->build.BANNER_AD_ID()), "");
}

TEST_F(AnalyticsManagerTest, AppAnalyticsHearsOfThePlayerFirstAndThenOneReportAtATime) {
    Begin();
    // Such a sum of floats needn't be exactly 0.03. The report must still show it as the short
    // text "0.03".
    framework->user.Change().totalAdRvRev = 0.01f + 0.02f;
    const auto isTold = [&](const Told& all, const std::string& part) {
        return std::ranges::any_of(all, [&](const std::string& line) { return line.find(part) != line.npos; });
    };
    for (int i = 0; i < 3; ++i) reports.CallAd(AdFormat::RewardedVideo, "bomb");
    const Told first = TakeTold();
    EXPECT_TRUE(isTold(first, R"("avg_ecpm": "0.03")"));
    EXPECT_TRUE(isTold(first, R"("install_version": "1.0.0")"));
    // The brace belongs to the text searched for: it makes sure that nothing follows the last
    // field.
    EXPECT_TRUE(isTold(first, R"("what": "ad_rewarded", "action": "call", "placement": "bomb", "is_first": 1})"));
    // Two more calls are waiting. After 0.1 seconds none may have gone out, after 0.25 in all just
    // one, and the long wait at the end brings the third and nothing else.
    Play(0.1f);
    EXPECT_EQ(TakeTold(), Told());
    Play(0.15f);
    const std::string later =
        R"({"to": "app", "what": "ad_rewarded", "action": "call", "placement": "bomb", "is_first": 0})";
    EXPECT_EQ(TakeTold(), Told{later});
    Play(1);
    EXPECT_EQ(TakeTold(), Told{later});
}

TEST_F(AnalyticsManagerTest, StagesAreToldToAll) {
    Begin();
    AnalyticsHelper helper{reports};
    helper.SendStage_Fail(7);
    EXPECT_EQ(
        TakeTold(),
        (Told{
            R"({"to": "product", "what": "progression", "type": "failed", "environment": "stage", "stage": 7, "score": 0})",
            R"({"to": "design", "what": "progression", "status": "fail", "stage": 7, "score": 0})",
            R"({"to": "app", "what": "level_end", "stage": 7, "is_success": 0, "score": 0})"}));
    // Stage 5 of chapter 2 becomes the number 2005. It is completed twice, but the attribution
    // service hears of it once.
    for (int i = 0; i < 2; ++i) helper.SendStage_Complete(AnalyticsManager::StageOf(2, 5), 100);
    const Told won = TakeTold();
    EXPECT_EQ(std::ranges::count(won, R"({"to": "attribution", "what": "Level_End_2005", "session_playtime": 0})"), 1);
}

TEST(AltAttributionEventSettings, FindsTokensOfWhatPlayersReach) {
    AltAttributionEventSettings settings;
    Fields::Load(settings, "content/journey/assets/Korvath/AltAttributionEventSettings.json");
    const auto tokenOf = [&](ESpecificValueStyle style, ESpecificActionStyle action, int value) {
        return settings.TryGetSpecificEventToken(style, action, value);
    };
    EXPECT_EQ(tokenOf(ESpecificValueStyle::Level, ESpecificActionStyle::End, 20), "level_20_end");
    // Style, action and value must all match: the same level with another action finds no token.
    EXPECT_EQ(tokenOf(ESpecificValueStyle::Level, ESpecificActionStyle::Start, 20), "");
    EXPECT_EQ(settings.TryGetFirstOpenEventToken(EFirstOpenStyle::Shop), "first_visit_shop");
    // Even with an entry of its own in the list, the unknown style must not yield a token.
    settings._firstOpenEventInfos.push_back({EFirstOpenStyle::Unknown, "nobody"});
    EXPECT_EQ(settings.TryGetFirstOpenEventToken(EFirstOpenStyle::Unknown), "");
}
