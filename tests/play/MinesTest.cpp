#include "PlayTest.h"
#include "ingame/contract/MineCommands.h"
#include "mine/OreContainer.h"
#include "mine/OreContainerView.h"
#include "shop/OreStand.h"

class MinesTest : public PlayTest, public testing::WithParamInterface<OreType> {
protected:
    const OreType ore = GetParam();
    const MineType type = *FromText<MineType>(ToText(ore));
    const PlaygroundType playground = *FromText<PlaygroundType>("UnGround_" + ToText(ore));

    MineLayout& Mine() const { return *World().GetMineLayout(type); }
    OreContainer& Cart() const { return Mine().GetOreContainer(); }
    const TeleportCave& Cave() const { return World().Town->GetTeleport(type); }
    int OreInTown() const { return World().GetTargetOreStand(ore)->Count(); }

    bool GoIn() {
        World().Player->TeleportTo(Cave().Out().WorldPosition(), {});
        return GoThrough(Cave(), playground);
    }
    bool GoHome() { return GoThrough(*Mine().GetTeleportExit(1), PlaygroundType::OnGround); }
};

// In between, the player has had enough for one day.
TEST_P(MinesTest, OreRidesToTheTownInTheCart) {
    Phase().RequestInGameCommand(std::make_shared<UnlockMineCommand>(ore));
    Phase().RequestInGameCommand(std::make_shared<BuildOreContainerCommand>(ore, 1));
    Play(2);
    ASSERT_TRUE(GoIn());
    Mine().BreakFirstUnclearedRoomRocks();
    Play(4);
    WalkTo(Cart().GoPos4Onboarding().WorldPosition());  // over all that ore
    EXPECT_TRUE(PlayUntil(5, [&] { return !World().Player->HasCarriedObject(); }));
    const int loaded = Cart().Count();
    EXPECT_GE(loaded, 5);

    Quit();
    Start();
    EXPECT_EQ(Cart().Count(), loaded);
    ASSERT_TRUE(GoIn());
    Cart().Object().FindInChildren<OreContainerView>().front()->Clicked().Raise();
    EXPECT_TRUE(PlayUntil(10, [&] { return OreInTown() == loaded; })) << OreInTown();
    EXPECT_TRUE(PlayUntil(5, [&] { return Cart().CanTakeOre(); }));
    EXPECT_EQ(Cart().Count(), 0);

    ASSERT_TRUE(GoHome());
    EXPECT_LT((Miner() - Cave().Out().WorldPosition()).Length(), 0.3f);
}

INSTANTIATE_TEST_SUITE_P(AllThree, MinesTest, testing::Values(OreType::Bronze, OreType::Silver, OreType::Gold),
                         [](const auto& mine) { return ToText(mine.param); });
