/*
 * Puts boards into a world with a fixed camera and checks how they share the screen: which one
 * shows when they overlap, and how far a button shifts to stay clear of the miner, the screen's
 * edge and solid widgets. The ordering component sits on the miner and acts while frames are
 * played. Tests therefore change the scene, play long enough for the boards to settle, and then
 * read presence and shift.
 */
#include "TestGame.h"
#include "engine/ui/BoardOrder.h"

class BoardOrderTest : public TestGame {
protected:
    BoardOrderTest() {
        visuals.camera = Camera::LookingAt({}, 52.5f, 0, 41.25f, 19, 1080 / 1920.0f);
        miner.Add<BoardOrder>();
    }
    // The post is fully set up before it joins the scene, so no frame sees a half-made board.
    // Moving the pointer leaves the object where it is, which keeps the returned reference valid.
    Board& Put(Vector3 place, BoardWorth worth, bool movesAside = false) {
        auto made = std::make_unique<SceneObject>(scene, "Post");
        made->SetPosition(place);
        auto& board = made->Add<Board>();
        board.screen = "UpgradeView";
        board.worth = worth;
        board.movesAside = movesAside;
        scene.Root().AddChild(std::move(made));
        return board;
    }
    // The extent is where the board would stand unshifted, so the shift is added. The board must
    // have an extent on the screen.
    Rect PlaceOf(const Board& board) const { return ui.ExtentOf(board)->Moved(board.way.aside); }

    SceneObject& miner = scene.Root().AddChild("Miner", {0, 0, -5});
};

TEST_F(BoardOrderTest, TheLesserOneGoesAsAWholeAndComesBackWhenThereIsRoom) {
    Board& speech = Put({0, 0, 3}, BoardWorth::Speech);
    Board& price = Put({0.3f, 0, 3}, BoardWorth::Price);
    Board& near = Put({0, 0, 2.4f}, BoardWorth::Usual);
    Play(0.2f);
    EXPECT_EQ(speech.way.presence, 1);
    EXPECT_EQ(price.way.presence, 0);
    EXPECT_EQ(near.way.presence, 0);
    // A hidden board must not count as standing there; the spot is shrunk and lowered to test the
    // near board's own area.
    EXPECT_FALSE(ui.HasBoardAt(PlaceOf(near).Grown(-60).Moved({0, -60}), BoardWorth::Usual));

    speech.Object().SetActive(false);
    Play(0.6f);
    // Room is given by worth: with the speech gone the price comes back, and the usual board has
    // to wait until that is gone too.
    EXPECT_EQ(price.way.presence, 1);
    EXPECT_EQ(near.way.presence, 0);
    price.Object().SetActive(false);
    Play(0.6f);
    EXPECT_EQ(near.way.presence, 1);
}

TEST_F(BoardOrderTest, AButtonMovesAsideFromTheMinerAndCanStillBePressed) {
    Board& board = Put({0, 0.5f, -5}, BoardWorth::Usual, true);
    Play(0.3f);
    EXPECT_EQ(board.way.presence, 1);
    const Vector2 feet = *ui.PointOf(miner.WorldPosition());
    // The screen's y grows upwards, so this point lies on the miner's body, above the feet.
    EXPECT_FALSE(PlaceOf(board).Contains(feet + Vector2{0, 60}));
    int pressed = 0;
    const Subscription clicks = board.Object().Need<Button>().clicked.Subscribe([&] { ++pressed; });
    // The tap goes to the shifted place, so the area that takes touches must have moved along with
    // the picture.
    TapAt(PlaceOf(board).Center());
    EXPECT_EQ(pressed, 1);

    miner.SetPosition({5, 0, -5});
    Play(1);
    EXPECT_EQ(board.way.aside, Vector2{});
}

TEST_F(BoardOrderTest, AButtonSlidesOntoTheScreenAsSoonAsItIsNear) {
    const Board& cut = Put({-3.9f, 0, 0}, BoardWorth::Usual, true);
    const Board& far = Put({-9, 0, 0}, BoardWorth::Usual, true);
    Play(0.3f);
    ASSERT_LT(ui.ExtentOf(cut)->x, 0);
    EXPECT_EQ(cut.way.presence, 1);
    // It slides just far enough for its left edge to touch the screen's edge.
    EXPECT_EQ(PlaceOf(cut).x, 0);
    EXPECT_EQ(far.way.presence, 0);
}

TEST_F(BoardOrderTest, AButtonKeepsClearOfWhatIsSolidOnTheScreen) {
    const Board& board = Put({0, 0, 2}, BoardWorth::Usual, true);
    Play(0.3f);
    ASSERT_EQ(board.way.aside, Vector2{});
    auto& clock = ui.Root().AddChild("Clock").Add<Widget>();
    clock.size = {200, 100};
    // A widget's position counts from the middle of the canvas, so this lays the clock right over
    // the board.
    clock.pos = PlaceOf(board).Center() - ui.Canvas().Center();
    clock.isSolid = true;
    Play(0.6f);
    EXPECT_EQ(board.way.presence, 1);
    EXPECT_TRUE(PlaceOf(board).Overlap(clock.Place()).IsEmpty());
}

TEST_F(BoardOrderTest, AButtonThatMovedAsideDoesNotTwitch) {
    const Board& board = Put({0, 0.5f, -5}, BoardWorth::Usual, true);
    Play(0.5f);
    ASSERT_NE(board.way.aside, Vector2{}) << "the miner stands there";
    float x = 0;
    // The miner walks off in small steps until the button is back. As x grows once more after the
    // last step, he then stands at x - 0.01.
    for (; board.way.aside != Vector2{} && x < 5; x += 0.01f) {
        miner.SetPosition({x, 0, -5});
        Play(0.4f);
    }
    // At x - 0.02 the button was still aside on his way out; that it now stays put shows that
    // leaving and returning have different thresholds.
    for (const float back : {0.02f, 0.01f, 0.02f}) {
        miner.SetPosition({x - back, 0, -5});
        Play(0.4f);
        EXPECT_EQ(board.way.aside, Vector2{}) << "he only shifts his weight";
    }
}
