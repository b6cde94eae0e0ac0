#include "ReportsTest.h"
#include "install/User.h"

struct AnalyticsManagerTest : ReportsTest {
    void Begin() {
        reports.Init();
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
    reports.Init();
    reports.Init();
    EXPECT_EQ(TakeTold(),
              (Told{R"({"to": "design", "what": "property", "build": "1.0.0"})",
                    R"({"to": "design", "what": "property", "custom_dimension_1": "NEW"})",
                    R"({"to": "product", "what": "Onboarding_main_step_001_Start"})",
                    R"({"to": "design", "what": "Onboarding:main_step_001:Start"})",
                    R"({"to": "product", "what": "invalid_ver", "version": "1.0.1", "ab_status": "off"})"}));
}

TEST_F(AnalyticsManagerTest, AStepIsToldOnce) {
    Begin();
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
    reports.SendVerbose("prompt_ratings", {{"level", 3}, {"testGroup", "mine"}, {"ab_status", "own"}});
    EXPECT_EQ(
        TakeTold(),
        (Told{
            R"({"to": "product", "what": "prompt_ratings", "testGroup": "friends", "ab_status": "own", "ab_config": "price_test_B", "level": 3})"}));
    reports.SendVerbose("");
    EXPECT_EQ(TakeTold(), Told());
}

TEST_F(AnalyticsManagerTest, OnlyAnAdThatPaidAndIsOursCounts) {
    Begin();
    const std::string film = framework->build.REWARDED_AD_ID(), banner = framework->build.BANNER_AD_ID();
    reports.RevenuePaid(Ad(AdFormat::RewardedVideo, film, 0));
    reports.RevenuePaid(Ad(AdFormat::RewardedVideo, film, std::nan("")));
    reports.RevenuePaid(Ad(AdFormat::AppOpen, "unknown", 1));
    EXPECT_EQ(TakeTold(), Told());
    EXPECT_EQ(Player().adimpressionCount, 0);

    reports.RevenuePaid(Ad(AdFormat::RewardedVideo, film, 0.5));
    EXPECT_NE(TakeTold(), Told());
    reports.RevenuePaid(Ad(AdFormat::Banner, banner, 0.25));
    EXPECT_EQ(Player().adimpressionCount, 2);
    EXPECT_EQ(Player().rvimpressionCount, 1);
    EXPECT_EQ(Player().totalIaaRev, 0.75f);
    EXPECT_EQ(Player().totalAdRvRev, 0.5f);
    EXPECT_EQ(Player().lastRvRev, 0.5f);
}
