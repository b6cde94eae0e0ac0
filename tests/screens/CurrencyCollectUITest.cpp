/*
 * Sends currency icons from one widget to another and looks at chosen moments at what is visible.
 * Collect opens the screen with a list of flights and keeps its presenter, in whose children
 * CountIcons searches, so Collect has to come first. The flights go on only while Play lets time
 * pass.
 */
#include "TestGame.h"
#include "screens/CurrencyCollectUIPresenter.h"
#include "services/UIService.h"
#include "uikit/CurrencyCounter.h"

class CurrencyCollectUITest : public TestGame {
protected:
    CurrencyCollectInfo Flight(int amount, const char* icon) {
        return {.sourceAnchor = gift, .destinationAnchor = counter, .amount = amount, .iconKey = icon};
    }
    void Collect(std::vector<CurrencyCollectInfo> infos) {
        screen = service.Open<CurrencyCollectUIPresenter>(std::make_shared<CurrencyCollectUIModel>(std::move(infos)));
    }
    long CountIcons(const std::string& icon) const {
        // Icons that have arrived stay among the children for the next flight, so only active ones
        // count.
        return std::ranges::count_if(screen->Object().FindInChildren<Image>(), [&](const Image* image) {
            return image->icon == icon && image->Object().IsActive();
        });
    }
    Widget& Anchor(Vector2 corner) {
        Widget& widget = ui.Root().AddChild("Anchor").Add<Widget>();
        widget.at = corner;
        widget.size = {80, 80};
        return widget;
    }

    UIService& service = scene.services.Get<UIService>();
    Widget& gift = Anchor({0.5f, 0});
    Widget& counter = Anchor({0, 1});
    CurrencyCollectUIPresenter* screen = nullptr;
};

TEST_F(CurrencyCollectUITest, IconsFlyIntoTheCounterWhichThenSaysHowMuchItWas) {
    // The amount decides how many icons fly: 1500 gives 12, and 0 still gives 8 but no text at the
    // end.
    Collect({Flight(1500, "UI/_Parts/CollectIconGold.prefab"), Flight(0, "UI/_Parts/CollectIconExp.prefab")});
    Play(0.3f);
    EXPECT_EQ(CountIcons("Icon_Gold"), 12);
    EXPECT_EQ(CountIcons("Icon_Exp"), 8);
    EXPECT_FALSE(Sees("+1,500"));
    Play(1.4f);
    EXPECT_EQ(CountIcons("Icon_Gold") + CountIcons("Icon_Exp"), 0);
    EXPECT_TRUE(Sees("+1,500"));
    EXPECT_FALSE(Sees("+0"));

    // The second flight takes the icons of the first.
    const std::size_t icons = screen->Object().FindInChildren<Image>().size();
    Collect({Flight(20, "UI/_Parts/CollectIconGold.prefab")});
    Play(0.3f);
    // An unchanged number of images shows that no new ones were made for this flight.
    EXPECT_EQ(screen->Object().FindInChildren<Image>().size(), icons);
    service.Close(UIType::CurrencyCollectUI);
    Play(0.1f);
    EXPECT_EQ(CountIcons("Icon_Gold"), 0);
    // Two more seconds would have brought the flight to its end, so a missing +20 shows that
    // closing the screen also called off the text.
    Play(2);
    EXPECT_FALSE(Sees("+20"));
}

TEST_F(CurrencyCollectUITest, TheCounterPulsesWhenTheIconsArriveAndNotBefore) {
    auto* purse = Open("counter").FindInChildren<CurrencyCounter>().front();
    CurrencyCollectInfo info = Flight(20, "UI/_Parts/CollectIconGold.prefab");
    // The flight has to end at the purse's own icon, as that is what pulses.
    info.destinationAnchor = purse->Icon();
    Collect({info});
    std::vector<float> sizes;
    for (int i = 0; i < 20; ++i) {
        Play(0.1f);
        sizes.push_back(purse->Icon().stretch.x);
    }
    // The first six samples cover 0.1 to 0.6 s, when no icon has arrived and the size must still
    // be 1. Some later sample is larger, and the last, at 2 s, is back at 1.
    EXPECT_EQ(*std::max_element(sizes.begin(), sizes.begin() + 6), 1);
    EXPECT_GT(*std::ranges::max_element(sizes), 1);
    EXPECT_EQ(sizes.back(), 1);
}
