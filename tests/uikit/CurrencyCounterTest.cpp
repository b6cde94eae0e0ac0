/*
 * Checks how currency counters share a change of amount and how they count up to it. RefreshAll
 * goes to all open counters of one currency, but only the one opened last takes its time; the
 * others show the new amount at once. With an effector, a gain is carried by flying icons and
 * shown as they arrive, while a loss is taken off immediately.
 */
#include "TestGame.h"
#include "data/ResourceKey.h"
#include "uikit/CurrencyCounter.h"

TEST_F(TestGame, OfSeveralCountersTheOneThatCameLastCountsUp) {
    auto& first = Open("counter").Need<CurrencyCounter>();
    Play(0.1f);
    SceneObject& popup = Open("counter");
    auto& second = popup.Need<CurrencyCounter>();
    auto& ore = Open("counter").Need<CurrencyCounter>();
    // Another icon makes it a counter of another currency, so it keeps its 10 although it was
    // opened last.
    ore.Icon().Object().Need<Image>().icon = "Icon_SpecialOre";
    for (CurrencyCounter* counter : {&first, &second, &ore}) counter->Refresh(10);

    const auto textOf = [](const CurrencyCounter& counter) { return counter.Object().Find<Label>()->Text(); };
    first.RefreshAll(50, 0);
    EXPECT_EQ(textOf(first), "50");
    EXPECT_EQ(textOf(second), "10");
    Play(2);
    EXPECT_EQ(textOf(second), "50");
    EXPECT_EQ(textOf(ore), "10");

    popup.SetActive(false);
    first.RefreshAll(90, 0);
    // With the popup gone the first counter is the last one left, so now it counts up instead of
    // jumping.
    EXPECT_EQ(textOf(first), "50");
    Play(2);
    EXPECT_EQ(textOf(first), "90");
}

struct OwnRulesTest : TestGame {
    OwnRulesTest() {
        auto& icons = ui.Root().AddChild("icons").Add<CurrencyEffector>();
        icons.Object().Add<Widget>();
        // The icons become children of the effector, where Icons() counts those in flight.
        icons.makeIcon = [this, &icons](const std::string& key) { return resources.Get(key, icons.Object()); };
        counter.fx = icons;
        counter.fxInfo.icon = ResourceKey::UI__PARTS_COLLECTICONGOLD;
        counter.Refresh(100);
    }
    int Shown() const { return std::stoi(counter.Object().Find<Label>()->Text()); }
    auto Icons() const {
        return std::ranges::count_if(counter.fx->Object().Children(), [](auto& icon) { return icon->IsActive(); });
    }
    CurrencyCounter& counter = Open("counter").Need<CurrencyCounter>();
};

TEST_F(OwnRulesTest, GainsCountUpAsTheirIconsArriveAndALossStopsNone) {
    counter.RefreshAll_CurrentType(150);
    Play(0.1f);
    // A gain of 50 sends 30 icons, while the gain of 2 further down sends just 2.
    EXPECT_EQ(Icons(), 30);
    EXPECT_EQ(Shown(), 100);
    counter.RefreshAll_CurrentType(130);
    // The loss of 20 comes off the 100 shown, and the 50 still in flight stay due: 80 + 50 + 2
    // make the 132 at the end.
    EXPECT_EQ(Shown(), 80);
    counter.RefreshAll_CurrentType(132);
    EXPECT_EQ(Icons(), 32);
    Play(1);
    EXPECT_GT(Shown(), 80);
    Play(3);
    EXPECT_EQ(Shown(), 132);
    counter.RefreshAll_CurrentType(-5);
    EXPECT_EQ(Shown(), 0);
}

TEST_F(OwnRulesTest, AGainIsNeverLost) {
    counter.RefreshAll_CurrentType(150);
    Play(0.5f);
    counter.Refresh(160);
    // Refresh calls the icons back, but what they carried must still arrive in the number.
    EXPECT_EQ(Icons(), 0);
    Play(2);
    EXPECT_EQ(Shown(), 160);

    counter.RefreshAll_CurrentType(200);
    counter.Object().SetActive(false);
    EXPECT_EQ(Shown(), 200);
    counter.Object().SetActive(true);

    counter.fx->Object().SetActive(false);
    int ticks = 0;
    counter.PlayHaptic = [&] { ++ticks; };
    Running play = scene.Run(counter.fx->Play({}, {}));
    EXPECT_FALSE(play.IsRunning()) << "who is off answers at once";
    counter.RefreshAll_CurrentType(300);
    Play(0.3f);
    EXPECT_EQ(Shown(), 300);
    EXPECT_EQ(ticks, 0) << "no icon has come";
    counter.fx = {};
    counter.RefreshAll_CurrentType(400);
    Play(0.3f);
    // Without an effector it counts by itself, and 0.3 s have room for three ticks.
    EXPECT_EQ(ticks, 3) << "ten a second at most";
}
