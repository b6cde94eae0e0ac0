#include "PlayTest.h"
#include "data/MineToolType.h"
#include "mine/TeleportCave.h"
#include "shop/OreStand.h"

static constexpr PlaygroundType town = PlaygroundType::OnGround;
static constexpr PlaygroundType bronzeMine = PlaygroundType::UnGround_Bronze;

class FirstMinutes : public PlayTest {
protected:
    bool IsIn(PlaygroundType playground) const { return Phase().CurrentPlaygroundType() == playground; }

    // Into a cave and out of the other one.
    bool GoThrough(const TeleportCave& cave, PlaygroundType target) {
        WalkTo(cave.Out().WorldPosition());
        WalkTo(cave.Beacon().Object().WorldPosition(), 10, [&] { return IsIn(target); });
        return PlayUntil(10, [&] { return IsIn(target); }) && (Play(3), true);
    }

    int CountCarried() const {
        return static_cast<int>(std::ranges::count_if(
            World().Ores, [](const Ore* ore) { return ore->Object().IsActive() && !ore->CanPickUp(); }));
    }
    MineLayout& Mine() const { return *World().GetMineLayout(MineType::Bronze); }
    UserCacheService& User() const { return game->bootstrap->userCache; }
};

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

TEST_F(FirstMinutes, AllThreeMinesLeadInAndOut) {
    for (const auto& [mine, ore] : {std::pair(MineType::Bronze, OreType::Bronze),
                                    {MineType::Silver, OreType::Silver},
                                    {MineType::Gold, OreType::Gold}}) {
        Phase().RequestInGameCommand(std::make_shared<UnlockMineCommand>(ore));
        Play(2);
        const TeleportCave& cave = World().Town->GetTeleport(mine);
        World().Player->TeleportTo(cave.Out().WorldPosition(), {});
        const auto playground = static_cast<PlaygroundType>(static_cast<int>(mine) + 1);
        ASSERT_TRUE(GoThrough(cave, playground)) << ToText(mine);
        ASSERT_TRUE(GoThrough(*World().GetMineLayout(mine)->GetTeleportExit(1), town)) << ToText(mine);
        EXPECT_LT((Miner() - cave.Out().WorldPosition()).Length(), 0.3f) << ToText(mine);
    }
}
