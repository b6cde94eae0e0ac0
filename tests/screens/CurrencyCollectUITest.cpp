#include "TestGame.h"
#include "screens/CurrencyCollectUIPresenter.h"
#include "services/UIService.h"

class CurrencyCollectUITest : public TestGame {
protected:
    CurrencyCollectInfo Flight(int amount, const char* icon) {
        return {.sourceAnchor = gift, .destinationAnchor = counter, .amount = amount, .iconKey = icon};
    }
    void Collect(std::vector<CurrencyCollectInfo> infos) {
        screen = service.Open<CurrencyCollectUIPresenter>(std::make_shared<CurrencyCollectUIModel>(std::move(infos)));
    }
    long CountIcons(const std::string& icon) const {
        return std::ranges::count(screen->Object().FindInChildren<Image>(), icon, &Image::icon);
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
    Collect({Flight(1500, "UI/_Parts/CollectIconGold.prefab"), Flight(0, "UI/_Parts/CollectIconExp.prefab")});
    Play(0.3f);
    EXPECT_EQ(CountIcons("Icon_Gold"), 12);
    EXPECT_EQ(CountIcons("Icon_Exp"), 8);
    EXPECT_FALSE(Sees("+1,500"));
    Play(1.4f);
    EXPECT_EQ(CountIcons("Icon_Gold") + CountIcons("Icon_Exp"), 0);
    EXPECT_TRUE(Sees("+1,500"));
    EXPECT_FALSE(Sees("+0"));

    Collect({Flight(20, "UI/_Parts/CollectIconGold.prefab")});
    Play(0.3f);
    service.Close(UIType::CurrencyCollectUI);
    Play(0.1f);
    EXPECT_EQ(CountIcons("Icon_Gold"), 0);
    Play(2);
    EXPECT_FALSE(Sees("+20"));
}
