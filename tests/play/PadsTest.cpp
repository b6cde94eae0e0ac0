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
