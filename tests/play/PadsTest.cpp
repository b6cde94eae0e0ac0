#include "PlayTest.h"
#include "screens/ContentsUnlockUIPresenter.h"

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

TEST_F(PlayTest, WhoOpensTheSilverMineHearsWhatTheSmithThinksOfIt) {
    const UIService& ui = game->bootstrap->ui;
    User().AddGold(100000);
    Phase().ActivateBeacon(UnlockBeacon::SilverMine);
    GoTo(Phase().GetGuideFocusTarget(UnlockBeacon::SilverMine)->WorldPosition());
    ASSERT_TRUE(PlayUntil(10, [&] { return ui.IsOpen(UIType::PopupContentsUnlockUI); }));
    Play(1);
    Tap(*ui.Get<UIPresenterBase>(UIType::PopupContentsUnlockUI)->Object().Need<ContentsUnlockUIView>().BtnClose);
    ASSERT_TRUE(ui.IsOpen(UIType::PopupDialogUI));
    for (int tap = 0; tap < 4; ++tap) TapAt({540, 900});
    EXPECT_FALSE(ui.IsOpen(UIType::PopupDialogUI));
}
