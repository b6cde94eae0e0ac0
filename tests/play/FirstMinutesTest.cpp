#include "PlayTest.h"
#include "mine/TeleportCave.h"
#include "shop/OreStand.h"

TEST_F(PlayTest, AMinerWalksIntoHisFirstMineAndBringsOreHome) {
    const PlaygroundType mine = PlaygroundType::UnGround_Bronze;
    const TeleportCave& cave = World().Town->GetTeleport(MineType::Bronze);
    ASSERT_TRUE(WalkTo(cave.Out().WorldPosition()));
    WalkTo(cave.Beacon().Object().WorldPosition(), 10, [&] { return Phase().CurrentPlaygroundType() == mine; });
    ASSERT_TRUE(PlayUntil(10, [&] { return Phase().CurrentPlaygroundType() == mine; }));
    Play(4);
}
