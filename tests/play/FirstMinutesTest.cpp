#include "PlayTest.h"
#include "beacons/GoldBeacon.h"
#include "mine/TeleportCave.h"
#include "shop/OreStand.h"

static constexpr PlaygroundType town = PlaygroundType::OnGround;
static constexpr PlaygroundType bronzeMine = PlaygroundType::UnGround_Bronze;

class FirstMinutes : public PlayTest {
protected:
    void GoTo(PlaceType place) { PlayTest::GoTo(Phase().GetGuideFocusTarget(place)->WorldPosition()); }
    void GoTo(UnlockBeacon pad) { PlayTest::GoTo(Phase().GetGuideFocusTarget(pad)->WorldPosition()); }

    void ForgeAndSellTheFirstSword();

    MineLayout& Mine() const { return *World().GetMineLayout(MineType::Bronze); }
};

void FirstMinutes::ForgeAndSellTheFirstSword() {
    const auto step = [&] { return User().GetOnboardingMainStep(); };
    GoTo(UnlockBeacon::CraftStandSword);
    ASSERT_TRUE(PlayUntil(10, [&] { return User().GetPlace(PlaceType::Workbench_Sword) > 0; }));
    ASSERT_TRUE(GoThrough(World().Town->GetTeleport(MineType::Bronze), bronzeMine));
    for (int i = 0; i < 6 && step() < 8; ++i) {
        SceneObject* rock = Mine().GetRoom(1)->TryGetNearestMineableRock(Miner());
        ASSERT_TRUE(rock);
        WalkTo(rock->WorldPosition(), 4);
        Play(4);
    }
    ASSERT_TRUE(GoThrough(*Mine().GetTeleportExit(1), town));
    Play(5);  // he is shown where the ore goes

    GoTo(PlaceType::OreStand_Bronze);
    Play(2);
    GoTo(PlaceType::MaterialStand_Sword);
    Play(3);
    GoTo(PlaceType::CraftPosition_Sword);
    ASSERT_TRUE(PlayUntil(30, [&] { return step() > 10; })) << "three swords";
    GoTo(UnlockBeacon::DisplayStandSword1);
    Play(4);
    GoTo(PlaceType::OutputStand_Sword);
    Play(3);
    GoTo(PlaceType::DisplayStand_Sword_01);
    Play(3);
    GoTo(UnlockBeacon::CashCounter);
    Play(4);
    GoTo(PlaceType::CashCounter_CashierPosition);
    ASSERT_TRUE(PlayUntil(60, [&] { return step() > 18; })) << "the first customer";
    GoTo(PlaceType::GoldBeacon_CashCounter);
    EXPECT_TRUE(PlayUntil(5, [&] { return User().GetGold() > 0; }));
}

TEST_F(FirstMinutes, TheMinerBringsOreFromHisFirstMineToTheTown) {
    const TeleportCave& cave = World().Town->GetTeleport(MineType::Bronze);
    ASSERT_TRUE(GoThrough(cave, bronzeMine));

    const int rocks = User().GetValidRocksCount(MineType::Bronze, 0);
    for (int i = 0; i < 6; ++i) {
        SceneObject* rock = Mine().GetRoom(1)->TryGetNearestMineableRock(Miner());
        ASSERT_TRUE(rock);
        WalkTo(rock->WorldPosition(), 4);
        Play(3);
    }
    EXPECT_LT(User().GetValidRocksCount(MineType::Bronze, 0), rocks);
    ASSERT_TRUE(GoThrough(*Mine().GetTeleportExit(1), town));
    EXPECT_LT((Miner() - cave.Out().WorldPosition()).Length(), 0.3f);  // he has come out of the cave
    const int brought = World().GetTargetOreStand(OreType::Bronze)->Count();
    EXPECT_GT(brought, 0);

    Quit();
    Start();
    EXPECT_EQ(World().GetTargetOreStand(OreType::Bronze)->Count(), brought);
    EXPECT_TRUE(IsIn(town));
}

TEST_F(FirstMinutes, ANewPlayerForgesAndSellsHisFirstSword) { ForgeAndSellTheFirstSword(); }

// A pile answers only to whoever comes in, so the arrow comes just before the first coin falls: earlier, he would stand
// there in vain; later, he could have taken it already.
TEST_F(FirstMinutes, WhoIsSentToTheGoldOfTheYardGetsIt) {
    ForgeAndSellTheFirstSword();
    GoTo(UnlockBeacon::TrainingCenter);
    ASSERT_TRUE(PlayUntil(10, [&] { return User().GetOnboardingMainStep() == 22; }));
    GoTo(UnlockBeacon::Dummy1);
    ASSERT_TRUE(PlayUntil(20, [&] { return User().GetOnboardingMainStep() == 24; }));
    EXPECT_EQ(World().GetGoldBeacon(SaleType::TrainingCenter)->StoredGold(), 0) << "he can have taken it before";
    GoTo(PlaceType::GoldBeacon_TrainingCenter);
    EXPECT_GT(User().GetGold(), 0);
}

TEST_F(FirstMinutes, AWeakMachinePlaysTheSameGame) {
    const PictureQuality best = game->visuals.quality;
    machine = {.SystemMemorySize = 2000, .ProcessorCount = 2};
    game.reset();
    std::filesystem::remove_all(folder.path);
    Start();
    EXPECT_EQ(game->scene.physicsStep, 0.03f);
    EXPECT_LT(game->visuals.quality.sharpness, best.sharpness);
    ForgeAndSellTheFirstSword();
}

TEST_F(FirstMinutes, TheSameSeedAndTheSameThumbGiveTheSameGame) {
    const auto dig = [&] {
        GoThrough(World().Town->GetTeleport(MineType::Bronze), bronzeMine);
        for (int i = 0; i < 12; ++i) {
            SceneObject* rock = Mine().GetRoom(1)->TryGetNearestMineableRock(Miner());
            if (rock) WalkTo(rock->WorldPosition(), 4);
            Play(3);
        }
        std::vector<Vector3> places{Miner()};
        for (const Ore* ore : World().Ores) places.push_back(ore->Object().WorldPosition());
        return places;
    };
    const std::vector<Vector3> places = dig();
    EXPECT_GT(places.size(), 5U) << "He should have found ore.";
    game.reset();
    std::filesystem::remove_all(folder.path);
    Start();
    EXPECT_EQ(dig(), places);
}
