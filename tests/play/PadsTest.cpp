#include "PlayTest.h"

TEST_F(PlayTest, TheMinerPaysForAWorkerWhoThenIsThere) {
    User().AddGold(100000);
    Phase().ActivateBeacon(UnlockBeacon::LoadWorker1);
    const SceneObject* pad = Phase().GetGuideFocusTarget(UnlockBeacon::LoadWorker1);
    ASSERT_TRUE(pad && pad->IsActive());
    const int gold = User().GetGold();
    WalkTo(pad->WorldPosition());
    EXPECT_TRUE(PlayUntil(5, [&] { return !pad->IsActive(); }));
    EXPECT_LT(User().GetGold(), gold);
    EXPECT_EQ(User().GetPlace(PlaceType::Worker_OreSupport_01), 1);
}

TEST_F(PlayTest, InAMineAPadLooksLikeWhatItAsksFor) {
    const auto lookOf = [&](MineType mine, MineRoomBeaconRole role) {
        return World().GetMineLayout(mine)->GetRoom(2)->Beacon(role)->Object().name;
    };
    EXPECT_EQ(lookOf(MineType::Bronze, MineRoomBeaconRole::TeleportCave), "UnlockBronzeOreBeacon");
    EXPECT_EQ(lookOf(MineType::Gold, MineRoomBeaconRole::TeleportCave), "UnlockGoldOreBeacon");
    EXPECT_EQ(lookOf(MineType::Silver, MineRoomBeaconRole::Container), "UnlockGoldBeacon");
}
