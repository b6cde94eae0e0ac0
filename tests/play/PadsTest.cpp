#include "PlayTest.h"
#include "contract/TownCommands.h"
#include "engine/AudioSource.h"
#include "engine/Facing.h"
#include "engine/graphics/Animator.h"
#include "engine/graphics/Visual.h"
#include "mine/OreContainer.h"
#include "screens/ContentsUnlockUIPresenter.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"

TEST_F(PlayTest, TheMinerPaysForAWorkerWhoThenIsThere) {
    User().AddGold(100000);
    Phase().ActivateBeacon(UnlockBeacon::LoadWorker1);
    const SceneObject* pad = Phase().GetGuideFocusTarget(UnlockBeacon::LoadWorker1);
    ASSERT_TRUE(pad && pad->IsActive());
    const int gold = User().GetGold();
    WalkTo(pad->WorldPosition());
    Play(0.2f);
    EXPECT_EQ(User().GetGold(), gold) << "He may only have lifted his thumb.";
    EXPECT_TRUE(PlayUntil(5, [&] { return !pad->IsActive(); }));
    EXPECT_LT(User().GetGold(), gold);
    EXPECT_EQ(User().GetPlace(PlaceType::Worker_OreSupport_01), 1);
}

// It would take all that he has, and give him nothing for it.
TEST_F(PlayTest, APadThatHeCantPayWaitsLongerForHisGold) {
    User().AddGold(50);
    Phase().ActivateBeacon(UnlockBeacon::LoadWorker1);
    const int gold = User().GetGold();
    WalkTo(Phase().GetGuideFocusTarget(UnlockBeacon::LoadWorker1)->WorldPosition());
    Play(1.5f);
    EXPECT_EQ(User().GetGold(), gold);
    Play(1);
    EXPECT_GT(User().GetGold(), 0) << "he can still step off";
    Play(4);
    EXPECT_EQ(User().GetGold(), 0);

    World().Player->TeleportTo(Phase().GetGuideFocusTarget(UnlockBeacon::Workbench)->WorldPosition(), {});
    User().AddGold(50);
    Phase().ActivateBeacon(UnlockBeacon::Workbench);
    Play(5);
    const UnlockBeaconBase& bench = **World().Town->UnlockBeacons().Find(UnlockBeacon::Workbench);
    EXPECT_EQ(bench.RemainingAmount(), bench.RequiredPaymentAmount()) << "it has come while he stood there";
}

TEST_F(PlayTest, APadTakesNothingWhileHeReadsInAWindow) {
    User().AddGold(100000);
    Phase().ActivateBeacon(UnlockBeacon::LoadWorker1);
    const int gold = User().GetGold();
    Request<UICommand>(UICommandType::OpenPlayerUpgrade);
    World().Player->TeleportTo(Phase().GetGuideFocusTarget(UnlockBeacon::LoadWorker1)->WorldPosition(), {});
    Play(3);
    EXPECT_EQ(User().GetGold(), gold);
    Request<UICommand>(UICommandType::CloseAllPopups);
    Play(3);
    EXPECT_LT(User().GetGold(), gold);
}

// He may have come past it, and look at something else.
TEST_F(PlayTest, WhoGoesOnStandingWithHalfAFootOnAPadPaysIt) {
    User().AddGold(100000);
    Phase().ActivateBeacon(UnlockBeacon::LoadWorker1);
    Play(1);
    const Placement& pad = Phase().GetGuideFocusTarget(UnlockBeacon::LoadWorker1)->World();
    const int gold = User().GetGold();
    World().Player->TeleportTo(pad.Point({1.1f, 0, 0}), {0, LookAngle_OnlyYAxis(pad.right), 0});
    Play(0.7f);
    EXPECT_EQ(User().GetGold(), gold) << "he may only have lifted his thumb";
    Play(3);
    EXPECT_LT(User().GetGold(), gold);
}

// He may only rest beside it. There it takes all or nothing, and later from whoever carries something.
TEST_F(PlayTest, WhoStopsAtTheFrameOfAPadLosesNoGoldThatDoesNotOpenIt) {
    Phase().ActivateBeacon(UnlockBeacon::LoadWorker1);
    Play(1);
    const UnlockBeaconBase& pad = **World().Town->UnlockBeacons().Find(UnlockBeacon::LoadWorker1);
    const Placement& place = pad.Object().World();
    const auto stopAt = [&](float aside, float seconds = 5) {
        World().Player->TeleportTo(place.Point({aside + 0.5f, 0, 0}), {});
        WalkTo(place.Point({aside, 0, 0}));
        Play(seconds);
    };
    User().AddGold(pad.RequiredPaymentAmount() - 1 - User().GetGold());
    const int gold = User().GetGold();
    stopAt(1.1f);
    EXPECT_EQ(User().GetGold(), gold);
    stopAt(0.6f, 8);
    EXPECT_EQ(User().GetGold(), 0) << "on the pad itself, he means it";

    User().AddGold(100);
    World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword)});
    stopAt(1.1f, 1.5f);
    World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword)});
    Play(4);
    EXPECT_EQ(User().GetGold(), 100) << "he stands there for what he gets";
    stopAt(1.1f, 1.5f);
    EXPECT_EQ(User().GetGold(), 100) << "he rests on his way";
    Play(3);
    EXPECT_EQ(User().GetGold(), 99);
    EXPECT_TRUE(pad.IsCompleted());
}

TEST_F(PlayTest, WhoStopsOnTheWaysOfHisWorkPaysForNoPad) {
    Request<BuildCraftStandCommand>(ProductType::Sword);
    Request<BuildDisplayStandCommand>(ProductType::Sword, 1);
    Request<BuildCashCounterCommand>();
    for (const UnlockBeacon pad : {UnlockBeacon::LoadWorker1, UnlockBeacon::DisplayWorker1})
        Phase().ActivateBeacon(pad);
    User().AddGold(1000);
    const int gold = User().GetGold();
    const auto& forge = *World().FindFurniture<CraftMakingStand>(PlaceType::Workbench_Sword);
    const std::array places{World().Town->GetTeleport(MineType::Bronze).Out().WorldPosition(),
                            forge.MaterialStand().Dest4Worker(), forge.OutputStand().PickupPoint(),
                            World().FindPlaceObject(PlaceType::DisplayStand_Sword_01)->World().Point({0, 0, -0.4f}),
                            Phase().GetCashCounter()->Gold().Object().WorldPosition()};
    for (const Vector3 from : places)
        for (const Vector3 to : places) {
            const std::vector<Vector3> way = game->scene.services.Get<WalkMap>().Find(from, to);
            for (std::size_t i = 1; i < way.size(); ++i)
                for (float share = 0; share < 1; share += 0.5f / (way[i] - way[i - 1]).Length()) {
                    World().Player->TeleportTo(way[i - 1] + (way[i] - way[i - 1]) * share, {});
                    Play(0.1f);
                    ASSERT_EQ(User().GetGold(), gold) << "at " << Miner().x << " " << Miner().z;
                }
        }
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
    ASSERT_TRUE(PlayUntil(10, [&] { return bool(game->bootstrap->effects.FindPlaying("Boom")); }));
    EXPECT_FALSE(ui.IsOpen(UIType::PopupContentsUnlockUI)) << "nobody sees how its door bursts";
    ASSERT_TRUE(PlayUntil(2, [&] { return ui.IsOpen(UIType::PopupContentsUnlockUI); }));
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
