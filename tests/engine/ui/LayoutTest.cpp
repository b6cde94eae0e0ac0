/*
 * Checks where widgets end up on the screen: first against the free area within its borders, then
 * when scaled to a parent. The first test compares rectangles; the second finds the scaled edges
 * by probing for hits just inside and outside them.
 */
#include "TestGame.h"

TEST_F(TestGame, AWidgetKeepsClearOfTheSidesItNamesOrLiesBehindThem) {
    // The free area begins at x = 60 and is 1020 wide, so it reaches the right edge: there is a
    // border at the left, the bottom and the top, but none at the right.
    ui.SetScreen({1080, 2400}, {60, 100, 1020, 2200});
    const struct {
        int sides;
        bool isOuter;
        Rect expected;
    } cases[] = {{Widget::All, false, {60, 100, 1020, 2200}},    {Widget::Vertical, false, {0, 100, 1080, 2200}},
                 {Widget::Bottom, false, {0, 100, 1080, 2300}},  {Widget::Top, true, {0, 2300, 1080, 100}},
                 {Widget::Bottom, true, {0, 0, 1080, 100}},      {Widget::Left, true, {0, 0, 60, 2400}},
                 {Widget::Horizontal, true, {60, 0, 1020, 2400}}};
    auto& widget = ui.Root().AddChild("Strip").Add<Widget>();
    for (const auto& [sides, isOuter, expected] : cases) {
        widget.keepsClear = sides;
        widget.isOuter = isOuter;
        EXPECT_EQ(widget.Place(), expected) << sides;
    }
}

TEST_F(TestGame, AWidgetIsScaledToItsParentWithAllThatIsInIt) {
    auto& child = ui.Root().AddChild("Parent").AddChild("Child");
    ui.Root().Children().back()->Add<Widget>();
    auto& widget = child.Add<Widget>();
    widget.size = {1200, 1800};
    widget.catchesTouch = true;
    const struct {
        Widget::EMatchMode mode;
        float expected;
    } cases[] = {{Widget::EMatchMode::Width, 1080 / 1200.0f},
                 {Widget::EMatchMode::Height, 1920 / 1800.0f},
                 {Widget::EMatchMode::Expand, 1080 / 1200.0f}};
    // The factors are 1080 / 1200 = 0.9 by width and 1920 / 1800 = 1.07 by height; Expand takes
    // the smaller.
    for (const auto& [mode, expected] : cases) {
        widget.matchMode = mode;
        const Vector2 corner = Vector2{540, 960} + widget.size * (expected / 2);
        // By height the half width is 640, which puts the corner at x = 1180, off the screen,
        // where nothing may be hit.
        EXPECT_EQ(ui.Hit(corner - Vector2{2, 2}), corner.x > 1082 ? nullptr : &widget);
        EXPECT_EQ(ui.Hit({540, corner.y - 2}), &widget);
        EXPECT_EQ(ui.Hit({540, corner.y + 2}), nullptr);
    }
}
