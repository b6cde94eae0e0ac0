/*
 * Draws the interface into a painter that merely collects corners, and checks their places,
 * texture points and colours. A quad is four corners in a row, with the first and the fourth
 * opposite each other. Tests change a widget, image or label, draw again, and compare the new
 * corners with known values or with an earlier drawing.
 */
#include "TestGame.h"
#include "engine/ui/UiRenderer.h"

// One icon in the lower left corner, and what the renderer makes of it.
class UiRendererTest : public TestGame {
protected:
    using Corner = Painter::Vertex;

    struct Recorder final : Painter {
        void MakeTexture(unsigned, int, int) override {}
        void DropTexture(unsigned) override {}
        void Write(unsigned, int, int, int, int, const PixelColour*) override {}
        void Draw(std::span<const Vertex> quads, const Batch&) override {
            corners.insert(corners.end(), quads.begin(), quads.end());
        }
        std::vector<Vertex> corners;
    };

    UiRendererTest() {
        widget.at = {0, 0};
        widget.size = {100, 100};
        image.icon = "Mark/Star";
    }
    // Returns the painter's own list, which the next drawing empties and fills anew. A test that
    // compares two drawings must copy the first.
    const std::vector<Corner>& Draw() {
        painter.corners.clear();
        UiRenderer(ui, styles, pictures, painter).Draw();
        return painter.corners;
    }

    SceneObject& object = ui.Root().AddChild("Picture");
    Widget& widget = object.Add<Widget>();
    Image& image = object.Add<Image>();
    // Must stand before the pictures, which are made on it: members are built in the order in
    // which they are declared.
    Recorder painter;
    Pictures pictures = Game::PicturesOn(painter);
};

TEST_F(UiRendererTest, AFlowingPictureAlwaysFillsItsPlaceAndShowsNoOther) {
    // A copy, since the limits taken from it below are used after many further drawings.
    const std::vector<Corner> still = Draw();
    const auto [left, right] = std::minmax(still[0].texel.x, still[3].texel.x);
    const auto [top, bottom] = std::minmax(still[0].texel.y, still[3].texel.y);
    image.uvRect = {0.2f, 0, 1, 1};
    image.flowingSpeed = {0.3f, -0.7f};
    for (int i = 0; i < 20; ++i) {
        Play(0.1f);
        const std::vector<Corner>& corners = Draw();
        float area = 0;
        // A shifted picture may be cut into several quads where it wraps round; together they must
        // cover the whole place of 100 × 100.
        for (std::size_t quad = 0; quad < corners.size(); quad += 4) {
            const Vector2 size = corners[quad + 3].place - corners[quad].place;
            area += size.x * size.y;
        }
        EXPECT_NEAR(area, 100 * 100, 1);
        for (const Corner& corner : corners) {
            EXPECT_TRUE(Rect(-0.1f, -0.1f, 100.2f, 100.2f).Contains(corner.place));
            // Texture points outside the still picture's limits would show something else from the
            // same texture.
            EXPECT_TRUE(corner.texel.x > left - 1e-5f && corner.texel.x < right + 1e-5f);
            EXPECT_TRUE(corner.texel.y > top - 1e-5f && corner.texel.y < bottom + 1e-5f);
        }
    }
}

TEST_F(UiRendererTest, ANumberIsDrawnToItsLastDigit) {
    SceneObject& line = ui.Root().AddChild("Price");
    line.Add<Widget>().size = {500, 100};
    auto& price = line.Add<Label>();
    const auto corners = [&](const std::string& text) {
        price.Show(text);
        return Draw().size();
    };
    // Equal numbers of corners mean that the plain number is drawn with its separators. The icon
    // adds the same corners to each count and so does not matter.
    EXPECT_EQ(corners("1234567"), corners("1,234,567"));
    EXPECT_GT(corners("1234567"), corners("234567"));
}

TEST_F(UiRendererTest, AGradientColoursEachPointOfThePictureByItsPlace) {
    const PixelColour red{255, 0, 0, 255};
    const PixelColour blue{0, 0, 255, 255};
    const struct {
        float angle, pivot;
        Vector2 place;
        PixelColour expected;
    } cases[] = {
        {0, 0, {0, 100}, red},    {0, 0, {100, 0}, blue},   {90, 0, {0, 100}, blue}, {90, 0, {100, 0}, red},
        {0, 0.5f, {50, 50}, red}, {0, 0.5f, {0, 100}, red}, {180, 0, {0, 0}, red},   {0, -0.5f, {50, 50}, blue},
        {45, 0, {100, 100}, red}, {45, 0, {0, 0}, blue},
    };
    for (const auto& [angle, pivot, place, expected] : cases) {
        image.gradient = UIGradient{red, blue, angle, pivot};
        for (const Corner& corner : Draw())
            if (corner.place == place) EXPECT_EQ(corner.colour, expected) << angle << " " << place.x << " " << place.y;
    }
}

TEST_F(UiRendererTest, AGradientBeginsAnewInEachLetter) {
    const PixelColour red{255, 0, 0, 255};
    const PixelColour blue{0, 0, 255, 255};
    // Without the icon, the corners drawn belong to the two letters alone, half to each.
    image.icon.clear();
    image.gradient = UIGradient{red, blue};
    auto& label = object.Add<Label>();
    label.Show("a1");
    label.colour = "#FFFFFF";
    const std::span<const Corner> corners = Draw();
    for (const auto letter : {corners.first(corners.size() / 2), corners.last(corners.size() / 2)}) {
        // Each letter must run through the whole gradient. Were it spread over the label, a letter
        // less tall than its neighbour would miss one of the pure colours.
        const auto [low, high] = std::ranges::minmax(letter, {}, [](const Corner& corner) { return corner.place.y; });
        EXPECT_EQ(low.colour, blue);
        EXPECT_EQ(high.colour, red);
    }
}

TEST_F(UiRendererTest, AMirroredPictureKeepsItsPlace) {
    const std::vector<Corner> before = Draw();
    widget.stretch = {-1, 1};
    const std::vector<Corner>& after = Draw();
    // The corners change sides within the same rectangle while each keeps its texture point: the
    // first now stands where the second stood.
    EXPECT_EQ(after[0].place, before[1].place);
    EXPECT_EQ(after[0].texel, before[0].texel);
    EXPECT_EQ(after[3].place, before[2].place);
}
