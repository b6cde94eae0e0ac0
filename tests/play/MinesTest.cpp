#include "PlayTest.h"
#include "contract/MineCommands.h"
#include "contract/ScreenCommands.h"
#include "data/names/MineOf.h"
#include "engine/Facing.h"
#include "engine/graphics/SeenThrough.h"
#include "ingame/OreTransfer.h"
#include "mine/OreContainer.h"
#include "mine/OreContainerView.h"
#include "save/UserDataRuntime.h"
#include "screens/MineUIPresenter.h"
#include "shop/OreStand.h"

class MinesTest : public PlayTest, public testing::WithParamInterface<OreType> {
protected:
    const OreType ore = GetParam();
    const MineType type = MineOf(ore);
    const PlaygroundType playground = PlaygroundOf(type);

    MineLayout& Mine() const { return *World().GetMineLayout(type); }
    OreContainer& Cart() const { return Mine().GetOreContainer(); }
    const TeleportCave& Cave() const { return World().Town->GetTeleport(type); }
    int OreInTown() const { return World().GetTargetOreStand(ore)->Count(); }

    bool GoIn() {
        Request<UICommand>(UICommandType::CloseAllPopups);  // he has read the news, and heard Marta
        World().Player->TeleportTo(Cave().Out().WorldPosition(), {});
        return GoThrough(Cave(), playground);
    }
    // Returns where the way home is.
    const Placement& GoWhereNoRockIsLeft() {
        Request<UnlockMineCommand>(ore);
        Play(2);
        EXPECT_TRUE(GoIn());
        Mine().BreakFirstUnclearedRoomRocks();
        Play(1);
        return Mine().GetTeleportExit(1)->Object().World();
    }
    // To be called in each frame: whoever gets to the next level has what he bought.
    void HoldAllOre() const { World().Player->Status().ApplyUpgrade(PlayerUpgradeType::BackpackCapacity, 500); }
    // Whatever the game still does when it ends, the player finds what was saved before.
    void Crash() {
        const TempFolder saved;
        CopyDiskTo(saved.path);
        game.reset();
        std::filesystem::remove_all(folder.path);
        std::filesystem::copy(saved.path, folder.path, std::filesystem::copy_options::recursive);
    }
    bool GoHome() { return GoThrough(*Mine().GetTeleportExit(1), PlaygroundType::OnGround); }
};

// In between, the player has had enough for one day.
TEST_P(MinesTest, OreRidesToTheTownInTheCart) {
    Request<UnlockMineCommand>(ore);
    Request<BuildOreContainerCommand>(ore, 1);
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
    Cart().Object().Need<OreContainerView>().Clicked().Raise();
    EXPECT_TRUE(PlayUntil(10, [&] { return OreInTown() == loaded; })) << OreInTown();
    EXPECT_TRUE(PlayUntil(5, [&] { return Cart().CanTakeOre(); }));
    EXPECT_EQ(Cart().Count(), 0);

    ASSERT_TRUE(GoHome());
    EXPECT_LT((Miner() - Cave().Out().WorldPosition()).Length(), 0.3f);
}

// Until then, he doesn't obey.
TEST_P(MinesTest, MuchOreComesHomeAsSoonAsLittle) {
    constexpr float duration = 0.4f;
    OreStand& stand = *World().GetTargetOreStand(ore);
    int expected = 0;
    for (const int load : {1, 23}) {
        std::vector<Ore*> ores;
        for (int i = 0; i < load; ++i) ores.push_back(&NewOre(ore));
        OreTransfer transfer(&stand, ores);
        const Running flight = game->scene.Run(transfer.Play(duration));
        Play(duration / 2);
        EXPECT_TRUE(flight.IsRunning());
        Play(duration / 2 + 0.05f);
        EXPECT_FALSE(flight.IsRunning()) << load;
        EXPECT_EQ(stand.Count(), expected += load);
    }
}

TEST_P(MinesTest, TheCartPushesHimOffTheRailsAndComesBack) {
    Request<UnlockMineCommand>(ore);
    Request<BuildOreContainerCommand>(ore, 1);
    Play(8);
    ASSERT_TRUE(GoIn());
    const Vector3 place = Cart().Object().WorldPosition();
    Mine().GetRoom(1)->BreakAllRocks();            // he would step up to them
    for (const float way : {1.2f, 0.0f, -3.0f}) {  // behind it, he is left alone
        World().Player->TeleportTo(place + Vector3{0.1f, 0, way}, {});
        Play(0.1f);
        const float before = Miner().x;
        Cart().TransferRequested.Raise();
        EXPECT_TRUE(PlayUntil(8, [&] { return Cart().CanTakeOre(); }));
        EXPECT_EQ(Cart().Object().WorldPosition(), place);
        EXPECT_EQ(std::abs(Miner().x - before) > 0.5f, way <= 0) << way;
    }
}

// Whoever carries something stands before the lintel, where he and his load are seen, and is free to go.
TEST_P(MinesTest, FullHandsAreStoppedBeforeTheDoorAndFreeOnesAreNot) {
    Request<UnlockMineCommand>(ore);
    Play(2);
    for (const float speed : {0.0f, 4.0f}) {  // also a miner who is very quick
        World().Player->Status().ApplyUpgrade(PlayerUpgradeType::MoveSpeed, 1 + speed);
        World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword)});
        EXPECT_FALSE(GoIn());
        WalkTo(Cave().In().WorldPosition(), 1);
        const float depth = Cave().Object().World().OwnPoint(Miner()).z;
        EXPECT_GT(depth, 1.0f) << "he is under the lintel";
        EXPECT_LT(depth, 1.2f) << "he has left the doorstep";

        WalkTo(Cave().Out().WorldPosition(), 1);
        EXPECT_GT(Cave().Object().World().OwnPoint(Miner()).z, 1.3f) << "he can't get away";
        World().Player->TeleportTo(World().FindPlaceObject(PlaceType::TrashCan)->World().Point({0, 0, 0.85f}), {});
        EXPECT_TRUE(PlayUntil(2, [&] { return !World().Player->HasCarriedObject(); }));
        EXPECT_TRUE(GoIn());
        EXPECT_TRUE(GoHome());
    }
}

// As when a big buyer waits beside it.
TEST_P(MinesTest, WhoeverIsRidOfHisLoadAtTheDoorCanGoIn) {
    Request<UnlockMineCommand>(ore);
    Play(2);
    World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword)});
    EXPECT_FALSE(GoIn());
    SceneObject& bin = *World().FindPlaceObject(PlaceType::TrashCan);
    const Vector3 before = bin.WorldPosition();
    bin.SetWorldPosition(Miner() + before - bin.World().Point({0, 0, 0.85f}));
    EXPECT_TRUE(PlayUntil(4, [&] { return !World().Player->HasCarriedObject(); }));
    bin.SetWorldPosition(before);
    EXPECT_TRUE(GoIn());
}

TEST_P(MinesTest, ACrashLosesNoOre) {
    const auto lying = [&] { return User().GetDroppedOres(type, 0); };
    Request<UnlockMineCommand>(ore);
    Play(2);
    ASSERT_TRUE(GoIn());
    Mine().BreakFirstUnclearedRoomRocks();
    Play(100);  // by then, all that has changed is saved
    const std::size_t all = lying().Size();
    WalkTo(Mine().GetRoom(1)->ContainerCreatePoint());
    EXPECT_LT(lying().Size(), all);  // some are in his backpack
    Play(100);

    Crash();
    Start();
    EXPECT_EQ(lying().Size(), all);
}

TEST_P(MinesTest, BeforeAShutGateTheHudNamesTheCaveInWhichHeStands) {
    Request<UnlockMineCommand>(ore);
    Play(2);
    ASSERT_TRUE(GoIn());
    const auto& hud = Ref(game->bootstrap->ui.Get<UIPresenterBase>(UIType::MineUI))->Object().Need<MineUIView>();
    const auto standAt = [&](float depth) {
        World().Player->TeleportTo(Mine().GetRoom(2)->Object().World().Point({0, 0, depth}), {});
        Play(0.1f);
        return hud.progressBar.textMineRoom->Text().back();
    };
    EXPECT_EQ(standAt(-2), '1');
    EXPECT_EQ(standAt(-1), '1');
    EXPECT_EQ(standAt(3), '2');
}

TEST_P(MinesTest, WhereOnlyEndlessRocksAreLeftTheHudSaysSo) {
    Request<UnlockMineCommand>(ore);
    Play(2);
    ASSERT_TRUE(GoIn());
    const auto& hud = Ref(game->bootstrap->ui.Get<UIPresenterBase>(UIType::MineUI))->Object().Need<MineUIView>();
    MineRoom& last = *Mine().GetRoom(Mine().RoomCount());
    World().Player->TeleportTo(last.ContainerCreatePoint(), {});
    Play(3);
    last.BreakAllRocks();
    Play(1);
    EXPECT_EQ(hud.progressBar.textRatio->Text(), "100%");
    EXPECT_FALSE(hud.progressBar.endless->IsActiveSelf()) << "nothing is left";
    Request<ActivateImmortalRockCommand>(ore);
    EXPECT_TRUE(hud.progressBar.endless->IsActiveSelf());
    World().Player->TeleportTo(Mine().GetRoom(1)->ContainerCreatePoint(), {});
    Play(1);
    EXPECT_FALSE(hud.progressBar.endless->IsActiveSelf());
}

TEST_P(MinesTest, WhoTurnsBackAtOnceFindsNoRoomEmpty) {
    Request<UnlockMineCommand>(ore);
    Play(2);
    ASSERT_TRUE(GoIn());
    for (const int roomNo : {2, 3, 2}) {
        World().Player->TeleportTo(Mine().GetRoom(roomNo)->ContainerCreatePoint(), {});
        Play(roomNo == 3 ? 0.5f : 5);
    }
    EXPECT_TRUE(Mine().GetRoom(1)->IsLoaded() && Mine().GetRoom(3)->IsLoaded());
}

TEST_P(MinesTest, TheWayDownChangesTheLightAndBelowSomethingIsInTheAir) {
    Request<UnlockMineCommand>(ore);
    Play(2);
    const auto isAirFull = [&] { return game->scene.Root().FindChild("Air") != nullptr; };
    EXPECT_FALSE(isAirFull());
    ASSERT_TRUE(GoIn());
    EXPECT_TRUE(isAirFull());
    const auto isLit = [&](const Light& wanted) {
        const Light& seen = game->visuals.light;
        return std::fabs(seen.fogShare - wanted.fogShare) + std::fabs(seen.fromAbove.red - wanted.fromAbove.red) <
               0.05f;
    };
    const MineLook& look = game->mineLooks[type];
    EXPECT_TRUE(isLit(look.light));
    World().Player->TeleportTo(Mine().GetRoom(Mine().RoomCount())->ContainerCreatePoint(), {});
    Play(3);
    EXPECT_TRUE(isLit(look.deepest));
    World().Player->TeleportTo(Mine().GetTeleportExit(1)->Out().WorldPosition(), {});
    ASSERT_TRUE(GoHome());
    EXPECT_FALSE(isAirFull());
}

// A thumb stops in the middle of what it sees.
TEST_P(MinesTest, WhoStopsOnTheDaylightGoesHome) {
    Request<UnlockMineCommand>(ore);
    Play(2);
    for (const Vector3 place : {Vector3{0, 0, 2.5f}, {1.4f, 0, 2.3f}, {-1.4f, 0, 2.3f}}) {
        ASSERT_TRUE(GoIn());
        ASSERT_TRUE(IsIn(playground)) << "he was sent back at once";
        const TeleportCave& exit = *Mine().GetTeleportExit(1);
        for (const float side : {-2.0f, 2.0f}) {
            World().Player->TeleportTo(exit.Out().WorldPosition(), {});
            WalkTo(exit.Object().World().Point({side, 0, 2.55f}), 2);
            ASSERT_TRUE(IsIn(playground)) << "he only wants to get to the rocks beside it";
        }
        World().Player->TeleportTo(exit.Object().World().Point({place.x, 0, 3.2f}), {});
        WalkTo(exit.Object().World().Point(place), 3);
        EXPECT_TRUE(PlayUntil(5, [&] { return IsIn(PlaygroundType::OnGround); })) << place.x << " " << place.z;
        Play(3);
    }
}

// The way home lies where the door of the mine lay: to the right.
TEST_P(MinesTest, ThePullThatTakesHimInDoesNotThrowHimOutAgain) {
    Request<UnlockMineCommand>(ore);
    Play(2);
    Request<UICommand>(UICommandType::CloseAllPopups);
    const auto pull = [&](Vector2 way, float seconds) {
        WaitForCamera();
        game->fingers.Begin(0, thumb);
        game->fingers.Move(0, thumb + way);
        Play(seconds);
        game->fingers.End(0, thumb + way);
        Play(2.5f);
    };
    int times = 0;
    for (const Vector2 way : {Vector2{20, 90}, {60, 90}, {90, 90}, {90, 60}})
        for (const float seconds : {0.3f, 0.8f}) {
            World().Player->TeleportTo(Cave().Out().WorldPosition(), {});
            Play(1);
            pull(way, 0.8f);
            if (!IsIn(playground)) continue;  // that way, he misses this door
            ++times;
            pull(way, seconds);
            EXPECT_TRUE(IsIn(playground)) << way.x << " " << way.y << " for " << seconds << " s";
            if (!IsIn(playground)) continue;
            World().Player->TeleportTo(Mine().GetTeleportExit(1)->Out().WorldPosition(), {});
            pull({90, 10}, 0.6f);
            EXPECT_TRUE(IsIn(PlaygroundType::OnGround)) << "he turns round";
        }
    EXPECT_GE(times, 4);
}

// Where it rests is then the middle, and a little way from there he goes on.
TEST_P(MinesTest, AThumbHeldThroughTheDoorSteersAsSoonAsHeIsOut) {
    Request<UnlockMineCommand>(ore);
    Play(2);
    Request<UICommand>(UICommandType::CloseAllPopups);
    World().Player->TeleportTo(Cave().Out().WorldPosition(), {});
    WaitForCamera();
    game->fingers.Begin(0, thumb);
    const auto& ui = game->scene.services.Get<UIService>();
    ASSERT_TRUE(PlayUntil(5, [&] {
        if (!ui.IsOpen(UIType::TouchBlockerUI)) PushTowards(Cave().In().WorldPosition());
        return IsIn(playground);
    }));
    const Vector3 out = Mine().GetTeleportExit(1)->Out().WorldPosition();
    ASSERT_TRUE(PlayUntil(3, [&] { return IsAt(out); }));
    Play(0.1f);
    const Vector3 before = Miner();
    const Vector2 middle = game->fingers.All().front().place;
    game->fingers.Move(0, (middle + Vector2{-18, 0}) * game->ui.PixelsPerUnit());
    Play(0.2f);
    EXPECT_LT(Miner().x, before.x - 0.3f);
    game->fingers.End(0, thumb);
}

// Pressed against the rock, he glides along it.
TEST_P(MinesTest, WhoRunsPastAMineIsNotTaken) {
    Request<UnlockMineCommand>(ore);
    Play(2);
    Request<UICommand>(UICommandType::CloseAllPopups);
    const Placement& door = Cave().Object().World();
    auto& map = game->scene.services.Get<WalkMap>();
    int sides = 0;
    for (const float side : {-1.0f, 1.0f}) {
        const Vector3 way = door.right * side - door.forward;
        const Vector3 start = door.Point({-1.25f * side, 0, 0.65f});
        if (!map.IsFree(start, door.Point({0, 0, 0.65f}))) continue;  // something stands beside the door
        ++sides;
        World().Player->TeleportTo(start, {0, LookAngle_OnlyYAxis(way), 0});
        const auto x = [&] { return door.OwnPoint(Miner()).x * side; };
        WaitForCamera();
        game->fingers.Begin(0, thumb);
        PlayUntil(2, [&] {
            PushTowards(Miner() + way);
            return x() > 0;
        });
        game->fingers.End(0, thumb);
        Play(2);
        EXPECT_TRUE(IsIn(PlaygroundType::OnGround));
        EXPECT_GT(x(), 0) << "he hangs in the door";
        if (IsIn(playground)) GoHome();
    }
    EXPECT_TRUE(sides > 0 || ore != OreType::Bronze) << "the others lie in nooks";
}

// From the left, where all three doors are open to whoever comes running.
TEST_P(MinesTest, OnlyWhoIsPulledAtTheDoorGoesIn) {
    Request<UnlockMineCommand>(ore);
    Play(2);
    Request<UICommand>(UICommandType::CloseAllPopups);
    const Placement& door = Cave().Object().World();
    for (const auto& [intoTheRock, goesIn] : {std::pair(10, false), {20, false}, {30, false}, {45, true}, {90, true}}) {
        const Placement way = Placement::Turned({0, LookAngle_OnlyYAxis(door.right * -1) - intoTheRock, 0});
        World().Player->TeleportTo(door.Point({0.5f, 0, 1.5f}), {0, LookAngle_OnlyYAxis(way.forward), 0});
        WaitForCamera();
        game->fingers.Begin(0, thumb);
        PlayUntil(2.5f, [&] {
            PushTowards(Miner() + way.forward);
            return IsIn(playground);
        });
        game->fingers.End(0, thumb);
        PlayUntil(2, [&] { return IsIn(playground); });
        EXPECT_EQ(IsIn(playground), goesIn) << intoTheRock << " degrees";
        Play(2);
        if (IsIn(playground)) GoHome();
    }
}

// He gathers ore there. Whoever wants to go home looks straight at the daylight, or stops on it, or has a good load.
TEST_P(MinesTest, WhoIsPressedToTheWallGlidesPastTheWayHome) {
    const Placement& exit = GoWhereNoRockIsLeft();
    for (const float side : {-1.0f, 1.0f})
        for (const float pressure : {0.3f, 1.0f, 1.5f}) {
            HoldAllOre();
            World().Player->TeleportTo(exit.Point({-3 * side, 0, 2.3f}), {});
            const auto isPast = [&] { return exit.OwnPoint(Miner()).x * side > 2; };
            WaitForCamera();
            game->fingers.Begin(0, thumb);
            EXPECT_TRUE(PlayUntil(6,
                                  [&] {
                                      HoldAllOre();
                                      PushTowards(Miner() + exit.right * side - exit.forward * pressure);
                                      return isPast();
                                  }))
                << side << " " << pressure;
            game->fingers.End(0, thumb);
            ASSERT_TRUE(IsIn(playground)) << side << " " << pressure;
        }
}

// Its button would slip away from the thumb, and his ore is what he has come for.
TEST_P(MinesTest, WhoStopsBesideTheCartStaysThereAndUnloads) {
    Request<UnlockMineCommand>(ore);
    Request<BuildOreContainerCommand>(ore, 1);
    Play(8);
    ASSERT_TRUE(GoIn());
    const Placement cart = Cart().Object().World();
    for (const Vector3 place :
         {Vector3{-1.8f, 0, -1.8f}, {0, 0, -2.3f}, {1.8f, 0, -1.8f}, {-1.8f, 0, 0}, {1.8f, 0, 0}}) {
        const Vector3 start = cart.Point(place);
        for (int i = 0; i < 3; ++i) {
            Ore& piece = NewOre(ore);
            piece.Restore(start + Vector3{0, 0.15f, 0});
            piece.SetMineInteractionEnabled(true);
        }
        const int before = Cart().Count();
        World().Player->TeleportTo(start - cart.forward, {});
        WalkTo(start);
        const Vector3 stop = Miner();
        EXPECT_TRUE(PlayUntil(3, [&] { return Cart().Count() >= before + 3; })) << place.x << " " << place.z;
        Play(2);
        EXPECT_LT((Miner() - stop).Length(), 0.1f) << place.x << " " << place.z;
    }
}

// Whoever goes along the wall to a rock touches the daylight, and its posts.
TEST_P(MinesTest, WhoPassesTheDaylightIsNeitherTakenNorCaught) {
    const Placement& exit = GoWhereNoRockIsLeft();
    const auto along = [&](float x) { return exit.Point({x, 0, 1.86f}); };  // with one shoulder at the wall
    for (const float side : {-1.0f, 1.0f}) {
        HoldAllOre();
        World().Player->TeleportTo(along(-3 * side), {});
        WalkTo(along(9 * side), 3, [&] {
            HoldAllOre();
            return exit.OwnPoint(Miner()).x * side > 2.5f;
        });
        ASSERT_TRUE(IsIn(playground));
        EXPECT_GT(exit.OwnPoint(Miner()).x * side, 2.5f) << "he hangs at a post";
    }
    World().Player->Status().ApplyUpgrade(PlayerUpgradeType::BackpackCapacity, 1);
    Ore& piece = NewOre(ore);
    piece.Restore(Miner() + Vector3{0, 0.15f, 0});
    piece.SetMineInteractionEnabled(true);
    ASSERT_TRUE(PlayUntil(3, [&] { return World().Player->HasFullBackpack(); }));
    World().Player->TeleportTo(along(-3), {});
    WalkTo(along(9), 3, [&] { return exit.OwnPoint(Miner()).x > 2.5f; });
    EXPECT_TRUE(PlayUntil(3, [&] { return IsIn(PlaygroundType::OnGround); })) << "with a full backpack, he wants home";
}

TEST_P(MinesTest, NobodySeesTheMinerThroughTheRockInWhichAWayLeads) {
    Request<UnlockMineCommand>(ore);
    Play(2);
    const auto& shape = World().Player->Transform().Need<SeenThrough>();
    const auto goOn = [&](TeleportCave& cave) {
        Phase().ChangePlayGround(IsIn(playground) ? PlaygroundType::OnGround : playground, cave.Beacon());
        EXPECT_FALSE(shape.IsEnabled());
        const bool wasInTown = IsIn(PlaygroundType::OnGround);
        EXPECT_TRUE(PlayUntil(5, [&] { return IsIn(PlaygroundType::OnGround) != wasInTown; }));
        EXPECT_FALSE(shape.IsEnabled()) << "the picture comes back";
        Play(3);
        EXPECT_TRUE(shape.IsEnabled());
    };
    goOn(World().Town->GetTeleport(type));
    goOn(*Mine().GetTeleportExit(1));
}

TEST_P(MinesTest, AShutWayHomeTakesNobodyAndAnOpenedOneWhoeverGoesOnIn) {
    Request<UnlockMineCommand>(ore);
    Play(2);
    ASSERT_TRUE(GoIn());
    TeleportCave& exit = *Mine().GetTeleportExit(2);
    World().Player->TeleportTo(exit.Object().World().Point({0, 0, 2.5f}), {});
    Play(2);
    exit.ApplyState(1);
    Play(2);
    EXPECT_TRUE(IsIn(playground));
    WalkTo(exit.In().WorldPosition(), 3, [&] { return IsIn(PlaygroundType::OnGround); });
    EXPECT_TRUE(PlayUntil(5, [&] { return IsIn(PlaygroundType::OnGround); }));
}

INSTANTIATE_TEST_SUITE_P(AllThree, MinesTest, testing::Values(OreType::Bronze, OreType::Silver, OreType::Gold),
                         [](const auto& mine) { return ToText(mine.param); });

// Whatever he gets rid of, there is room for new ore, and for work.
TEST_P(MinesTest, APadTakesHisOreAtOnceAlsoAmongRocksAndMoreOre) {
    Request<UnlockMineCommand>(ore);
    Play(8);
    ASSERT_TRUE(GoIn());
    const UnlockBeacon wayOut = ore == OreType::Bronze   ? UnlockBeacon::BronzeMine2Exit
                                : ore == OreType::Silver ? UnlockBeacon::SilverMine2Exit
                                                         : UnlockBeacon::GoldMine2Exit;
    Phase().ActivateBeacon(wayOut);
    const UnlockBeaconBase& pad = *World().GetUnlockBeacons().Find(wayOut)->Get();
    World().Player->Status().ApplyUpgrade(PlayerUpgradeType::BackpackCapacity, 60);
    const auto scatter = [&](Vector3 place) {
        for (int i = 0; i < 60; ++i) {
            Ore& piece = NewOre(ore);
            piece.Restore(place + Vector3{0, 0.15f, 0});
            piece.SetMineInteractionEnabled(true);
        }
    };
    scatter(Miner());
    ASSERT_TRUE(PlayUntil(9, [&] { return World().Player->HasFullBackpack(); }));
    scatter(pad.Object().WorldPosition() + Vector3{0.6f, 0, 0});
    World().Player->TeleportTo(pad.Object().WorldPosition() + Vector3{1.4f, 0, 0}, {});
    WalkTo(pad.Object().WorldPosition());
    EXPECT_TRUE(PlayUntil(5.5f, [&] { return pad.IsCompleted(); })) << pad.RemainingAmount() << " left";
}
