#include "TestGame.h"
#include "uikit/UICuller.h"

struct Item final : UICuller {
    const Widget& Viewport() const override { return *window; }
    void OnChangeVisible(bool isNowVisible) override { told += isNowVisible ? "in " : "out "; }
    const Widget* window = nullptr;
    std::string told;
};

TEST_F(TestGame, AnItemHearsWhenItComesIntoItsWindowAndLeavesIt) {
    auto& window = ui.Root().AddChild("window").Add<Widget>();
    window.size = {200, 100};
    auto& place = ui.Root().AddChild("item").Add<Widget>();
    place.size = {50, 50};
    place.pos = {125, 0};  // its side touches the window's
    auto& item = place.Object().Add<Item>();
    item.window = &window;
    for (const auto& [x, told] : {std::pair(125, ""), {124, "in "}, {0, "in "}, {-125, "in out "}}) {
        place.pos.x = static_cast<float>(x);
        Play(0.1f);
        EXPECT_EQ(item.told, told) << x;
    }
}
