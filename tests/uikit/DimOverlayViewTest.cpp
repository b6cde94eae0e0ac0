#include "TestGame.h"
#include "screens/TutorialGuideUIPresenter.h"
#include "uikit/DimOverlayView.h"

class DimOverlayViewTest : public TestGame {
protected:
    Widget& AddButton(Vector2 pos) {
        auto& widget = ui.Root().AddChild("Button").Add<Widget>();
        widget.pos = pos;
        widget.size = {100, 100};
        widget.catchesTouch = true;
        widget.Object().Add<Button>();
        return widget;
    }
    // Whether a finger in the middle of a button presses it.
    bool IsFree(const Widget& button) {
        const Widget* hit = ui.Hit(ui.ScreenPlaceOf(button).Center() * ui.PixelsPerUnit());
        return hit == &button;
    }
    float Darkness() const { return dark.Object().IsActive() ? dark.Object().Need<Widget>().opacity : 0; }
    const Image::Hole* Hole() const {
        const auto& hole = dark.Object().Need<Image>().hole;
        return hole ? &*hole : nullptr;
    }

    Widget& first = AddButton({-200, 0});
    Widget& second = AddButton({200, 0});
    DimOverlayView& dark = DimOverlayView::CreateDynamic(ui.Root());
};

TEST_F(DimOverlayViewTest, DarkensAllThenLeavesOneButtonFreeThenTheNextAndFades) {
    dark.Show(nullptr);
    Play(0.5f);
    EXPECT_EQ(Darkness(), 1);
    EXPECT_FALSE(Hole() || IsFree(first) || IsFree(second));

    dark.SetCutoutTarget(&first);
    dark.feather = 12;
    dark.cutoutPadding = {5, 5};
    Play(0.1f);
    EXPECT_TRUE(IsFree(first) && !IsFree(second));
    ASSERT_TRUE(Hole());
    EXPECT_EQ(Hole()->place.width, 110);
    EXPECT_EQ(Hole()->feather, 12);

    dark.SetCutoutTarget(&second);
    Play(0.1f);
    EXPECT_TRUE(!IsFree(first) && IsFree(second));

    dark.Hide();
    EXPECT_TRUE(IsFree(first)) << "at once";
    Play(0.15f);
    EXPECT_NEAR(Darkness(), 0.5f, 0.1f);
    dark.Show(&first);
    EXPECT_GT(Darkness(), 0.3f) << "from where it was";
    dark.Hide();
    Play(0.5f);
    EXPECT_FALSE(dark.Object().IsActive());
}

TEST_F(DimOverlayViewTest, FadesAroundAButtonThatHasGoneAndLocksNobodyIn) {
    dark.Show(&first);
    Play(0.5f);
    first.Object().SetActive(false);
    Play(0.1f);
    EXPECT_TRUE(IsFree(second));
    EXPECT_TRUE(Hole());
    EXPECT_GT(Darkness(), 0.3f);
    Play(0.5f);
    EXPECT_EQ(Darkness(), 0);
    first.Object().SetActive(true);
    Play(0.5f);
    EXPECT_EQ(Darkness(), 1);
    first.Object().Destroy();
    Play(0.5f);
    EXPECT_TRUE(IsFree(second));
}

TEST_F(DimOverlayViewTest, TheTutorialsHandMovesOnWhileItIsOpen) {
    auto& guide = *Open("TutorialGuideUI").Find<TutorialGuideUIPresenter>();
    const auto model = std::make_shared<TutorialGuideUIModel>(TutorialGuideUIModelInitValue{first});
    guide.Open(model);
    Play(0.5f);
    EXPECT_TRUE(IsFree(first) && !IsFree(second));
    model->SetTarget(second);
    Play(0.1f);
    EXPECT_TRUE(!IsFree(first) && IsFree(second));
}
