#include "TestGame.h"
#include "uikit/CurrencyCounter.h"

TEST_F(TestGame, OfSeveralCountersTheOneThatCameLastCountsUp) {
    auto& first = Open("counter").Need<CurrencyCounter>();
    Play(0.1f);
    SceneObject& popup = Open("counter");
    auto& second = popup.Need<CurrencyCounter>();
    auto& ore = Open("counter").Need<CurrencyCounter>();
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
    EXPECT_EQ(textOf(first), "50");
    Play(2);
    EXPECT_EQ(textOf(first), "90");
}
