#include "PlayTest.h"
#include "data/names/ContentsUnlockType.h"
#include "goods/Rock.h"

// What one feels in the thumb.
class FeelTest : public PlayTest {
protected:
    static constexpr Vector2 thumb{540, 600};
    void Frame() { game->Frame(1 / 60.0f); }
    Vector3 Lens() const { return game->visuals.camera.placement.at; }
};

TEST_F(FeelTest, TheMinerAnswersInTheFrameInWhichTheThumbMoves) {
    Play(1);
    const Vector3 start = Miner();
    game->fingers.Begin(0, thumb);
    Frame();
    EXPECT_EQ(Miner(), start);
    game->fingers.Move(0, thumb + Vector2{200, 0});
    Frame();
    const Vector3 there = Miner();
    EXPECT_GT((there - start).Length(), 0.05f);
    game->fingers.End(0, thumb);
    Frame();
    EXPECT_EQ(Miner(), there);
}

// It starts softly, never gets ahead of him, and never swings back.
TEST_F(FeelTest, TheCameraFollowsCalmly) {
    Play(2);
    game->fingers.Begin(0, thumb);
    Frame();
    game->fingers.Move(0, thumb + Vector2{0, -200});
    float speed = 0;  // m in a frame
    float fastest = 0;
    for (int i = 0; i < 120; ++i) {
        if (i == 60) game->fingers.End(0, thumb);
        const Vector3 lens = Lens();
        const Vector3 miner = Miner();
        Frame();
        const float newSpeed = (Lens() - lens).Length();
        fastest = std::max(fastest, (Miner() - miner).Length());
        EXPECT_LT(newSpeed, fastest);
        EXPECT_LT(std::abs(newSpeed - speed), fastest / 8) << "in frame " << i;
        EXPECT_EQ(newSpeed > speed, i < 60) << "in frame " << i;
        speed = newSpeed;
    }
}

// He digs by himself, but never holds on to a rock when the thumb wants him elsewhere.
TEST_F(FeelTest, TheMinerLetsGoOfARockAtOnce) {
    User().SetContentsUnlocked(ContentsUnlockType::Mining, true);
    User().SetContentsUnlocked(ContentsUnlockType::ExitMine, false);
    Quit();
    Start();
    Play(5);
    MineLayout& mine = *World().GetMineLayout(MineType::Bronze);
    SceneObject* rock = mine.GetRoom(1)->TryGetNearestMineableRock(Miner());
    ASSERT_TRUE(rock);
    const int whole = rock->Find<Rock>()->CurrentHp();
    ASSERT_TRUE(WalkTo(rock->WorldPosition(), 10, [&] { return rock->Find<Rock>()->CurrentHp() < whole; }));
    const Vector3 start = Miner();
    const Vector3 way = rock->WorldPosition() - start;
    WalkTo(start + Vector3{way.z, 0, -way.x}, 0.25f);
    EXPECT_GT((Miner() - start).Length(), 0.5f);
}
