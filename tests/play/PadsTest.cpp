#include "PlayTest.h"
#include "beacons/GoldBeacon.h"
#include "contract/TownCommands.h"
#include "engine/AudioSource.h"
#include "engine/graphics/Animator.h"
#include "engine/graphics/Visual.h"
#include "mine/OreContainer.h"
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

// Their lessons open by their number: the second one alone would open those of the first.
TEST_F(PlayTest, RepairersAreHiredOneAfterTheOther) {
    const auto isThere = [&](UnlockBeacon pad) {
        return World().GetUnlockBeacons().Find(pad)->Get()->Object().IsActive();
    };
    for (const PlaceType there : {PlaceType::TrainingDummy_04, PlaceType::TrainingDummy_06}) User().SetPlace(there, 1);
    EXPECT_FALSE(isThere(UnlockBeacon::RepairerWorker2));
    User().SetPlace(PlaceType::Worker_Repairer_01, 1);
    EXPECT_TRUE(isThere(UnlockBeacon::RepairerWorker2));
    EXPECT_FALSE(isThere(UnlockBeacon::RepairerWorker3));
}

// However little he has, and whatever he reads.
TEST_F(PlayTest, APadTakesWhatHeHasAsSoonAsHeStandsOnIt) {
    User().AddGold(7);
    Phase().ActivateBeacon(UnlockBeacon::DisplayStandSword2);
    Request<UICommand>(UICommandType::OpenPlayerUpgrade);
    ASSERT_TRUE(game->bootstrap->ui.IsAnyPopupOpen());
    World().Player->TeleportTo(Phase().GetGuideFocusTarget(UnlockBeacon::DisplayStandSword2)->WorldPosition(), {});
    EXPECT_TRUE(PlayUntil(1, [&] { return User().GetGold() == 0; }));
}

TEST_F(PlayTest, HeThrowsCoinsOntoAPadAndIsGladOfWhatLandsThere) {
    User().AddGold(1000);
    Phase().ActivateBeacon(UnlockBeacon::DisplayStandSword2);
    GoTo(Phase().GetGuideFocusTarget(UnlockBeacon::DisplayStandSword2)->WorldPosition());
    const Animator& body = *World().Player->Transform().FindInChildren<Animator>().front();
    const auto does = [&](const char* movement) { return [&, movement] { return body.State() == movement; }; };
    EXPECT_TRUE(PlayUntil(3, does("Player_Pay")));
    EXPECT_TRUE(PlayUntil(3, does("Player_Cheer")));
    EXPECT_TRUE(PlayUntil(3, does("Player_IDLE")));
}

TEST_F(PlayTest, StepsSoundAsTheGroundLooks) {
    Request<BuildDisplayStandCommand>(ProductType::Sword, 1);
    Play(2);
    const auto hears = [&](const char* step) {
        return [&, step] {
            return std::ranges::any_of(game->soundStage.sources, [&](const AudioSource* source) {
                return source->IsPlaying() && source->clip.starts_with(step);
            });
        };
    };
    const Vector3 shelf = World().FindPlaceObject(PlaceType::DisplayStand_Sword_01)->World().Point({0, 0, 2});
    const Vector3 meadow = World().Town->GetPoint("PlayerSpawnPoint")->WorldPosition();
    GoTo(shelf);
    EXPECT_TRUE(WalkTo(shelf + Vector3{1, 0, 0}, 3, hears("Footstep_Rock")));
    GoTo(meadow);
    EXPECT_TRUE(WalkTo(meadow + Vector3{1, 0, 0}, 3, hears("Footstep_Town")));
    const TeleportCave& mine = World().Town->GetTeleport(MineType::Bronze);  // there, sleepers lie between rails
    GoTo(mine.Out().WorldPosition());
    EXPECT_TRUE(WalkTo(mine.In().WorldPosition(), 3, hears("Footstep_Wood")));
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

TEST_F(PlayTest, TheCartStaysInTheDeepestCaveThatHasOne) {
    const MineLayout& mine = *World().GetMineLayout(MineType::Bronze);
    const auto place = [&] { return mine.GetOreContainer().Object().WorldPosition(); };
    Request<BuildOreContainerCommand>(OreType::Bronze, 3);
    Play(15);
    ASSERT_EQ(place(), mine.GetRoom(3)->ContainerCreatePoint());
    for (const int room : {2, 1}) {
        Request<BuildOreContainerCommand>(OreType::Bronze, room);
        Play(15);
        EXPECT_EQ(place(), mine.GetRoom(3)->ContainerCreatePoint()) << room;
    }
    EXPECT_TRUE(mine.GetOreContainer().CanTakeOre());
}

// Whoever buys the cart of a later cave first, or a better one, has it in every cave, and the next day.
TEST_F(PlayTest, ACartIsAsGoodAsTheBestThatWasBoughtForItsMine) {
    const auto cart = [&]() -> OreContainer& { return World().GetMineLayout(MineType::Bronze)->GetOreContainer(); };
    const auto isSteel = [&] {
        const auto& parts = cart().Object().FindInChildren<Visual>().front()->Current().GetLook().points;
        return parts.contains("upgradedContainer") && !parts.contains("commonContainer");
    };
    const auto startAgain = [&] {
        Quit();
        Start();
    };
    Request<BuildOreContainerCommand>(OreType::Bronze, 2);
    startAgain();
    EXPECT_TRUE(cart().CanTakeOre());
    EXPECT_FALSE(isSteel());

    Request<UpgradeOreContainerCommand>(OreType::Bronze, 2);
    Request<BuildOreContainerCommand>(OreType::Bronze, 3);
    EXPECT_TRUE(isSteel());
    EXPECT_EQ(User().GetPlace(PlaceType::OreContainer_Bronze_Room02), 2) << "it is for sale again";
    EXPECT_EQ(User().GetPlace(PlaceType::OreContainer_Bronze_Room03), 1);
    startAgain();
    EXPECT_TRUE(cart().CanTakeOre());
    EXPECT_TRUE(isSteel());
}

// A coin that falls while he stands on its field waits for a step, wherever that leads.
TEST_F(PlayTest, AStepOnTheFieldTakesGoldThatFellWhileHeStoodThere) {
    Request<BuildCashCounterCommand>();
    Request<UnlockTrainingCenterCommand>(1);
    Play(3);
    for (const SaleType sale : {SaleType::CashCounter, SaleType::TrainingCenter}) {
        GoldBeacon& gold = *World().GetGoldBeacon(sale);
        const Vector3 middle = gold.Object().WorldPosition();
        for (int side = 0; side < 8; ++side) {
            GoTo(middle);
            gold.AddGold(5);
            Play(0.5f);
            EXPECT_EQ(gold.StoredGold(), 5);
            WalkTo(middle + Placement::Turned({0, side * 45.0f, 0}).forward * 0.9f, 1);
            EXPECT_EQ(gold.StoredGold(), 0) << ToText(sale) << ", a step to " << side * 45 << " degrees";
        }
    }
}
