#include "PlayTest.h"
#include "contract/MineCommands.h"
#include "contract/ScreenCommands.h"
#include "data/names/MineOf.h"
#include "engine/graphics/Visual.h"
#include "mine/ImmortalRock.h"
#include "mine/OreContainer.h"
#include "mine/OreContainerView.h"
#include "save/UserDataRuntime.h"
#include "screens/MineUIPresenter.h"
#include "shop/Door.h"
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

TEST_P(MinesTest, TheCartPushesHimOffTheRailsAndComesBack) {
    Request<UnlockMineCommand>(ore);
    ASSERT_TRUE(GoIn());
    const auto runsInto = [&](SceneObject& thing) {
        const Vector3 place = thing.WorldPosition();
        World().Player->TeleportTo(place + Vector3{0, 0, -2}, {});
        WalkTo(place, 1);
        return (Miner() - place).Length() > 1;
    };
    Mine().GetRoom(1)->BreakAllRocks();
    EXPECT_TRUE(runsInto(Cart().Object())) << "though it is not for sale yet";
    Request<BuildOreContainerCommand>(ore, 1);
    Play(2);
    const Vector3 place = Cart().Object().WorldPosition();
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

TEST_P(MinesTest, WhoIsRefusedAtTheDoorHasToStepOntoItAgain) {
    Request<UnlockMineCommand>(ore);
    World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword)});
    EXPECT_FALSE(GoIn());
    SceneObject& bin = *World().FindPlaceObject(PlaceType::TrashCan);
    const Vector3 before = bin.WorldPosition();
    bin.SetWorldPosition(Miner() + before - bin.World().Point({0, 0, 0.85f}));
    ASSERT_TRUE(PlayUntil(4, [&] { return !World().Player->HasCarriedObject(); }));
    bin.SetWorldPosition(before);
    Play(2);
    EXPECT_TRUE(IsIn(PlaygroundType::OnGround));
    EXPECT_TRUE(GoIn());
}

TEST_P(MinesTest, AShutWayHomeTakesNobodyAndShowsNoDaylight) {
    Request<UnlockMineCommand>(ore);
    ASSERT_TRUE(GoIn());
    TeleportCave& exit = *Mine().GetTeleportExit(2);
    const auto showsDaylight = [&] {
        return exit.Object().Need<Visual>().Current().GetLook().points.contains("daylight");
    };
    World().Player->TeleportTo(exit.Out().WorldPosition(), {});
    WalkTo(exit.In().WorldPosition(), 2);
    Play(2);
    ASSERT_TRUE(IsIn(playground));
    EXPECT_FALSE(showsDaylight());
    exit.ApplyState(1);
    EXPECT_TRUE(showsDaylight());
    EXPECT_TRUE(GoThrough(exit, PlaygroundType::OnGround));
}

TEST_P(MinesTest, WhoGoesOnPullingAsHeCameIsNotHomeAgain) {
    Request<UnlockMineCommand>(ore);
    ASSERT_TRUE(GoIn());
    WalkTo(Mine().GetTeleportExit(1)->Object().WorldPosition(), 0.2f);
    Play(2);
    EXPECT_TRUE(IsIn(playground));
}

// To the rocks on its other side.
TEST_P(MinesTest, WhoGoesAlongTheWallGetsPastTheWayHome) {
    Request<UnlockMineCommand>(ore);
    ASSERT_TRUE(GoIn());
    Mine().BreakFirstUnclearedRoomRocks();
    const Placement& exit = Mine().GetTeleportExit(1)->Object().World();
    World().Player->TeleportTo(exit.Point({-2, 0, 2.3f}), {});
    WalkTo(exit.Point({2, 0, 2.3f}), 3);
    EXPECT_TRUE(IsIn(playground));
    EXPECT_GT(exit.OwnPoint(Miner()).x, 1.5f);
}

// Between the doors and the ways home, the cart and the endless rocks. With a stick in his hand he could dig at none.
TEST_P(MinesTest, InAnEmptyMineNoDynamiteLiesInHisWay) {
    Request<UnlockMineCommand>(ore);
    ASSERT_TRUE(GoIn());
    for (int roomNo = 1; roomNo <= Mine().RoomCount(); ++roomNo) {
        Mine().UnlockRoom(roomNo);
        Mine().BuildDynamiteBox(roomNo);
        Mine().GetRoom(roomNo)->BreakAllRocks();
    }
    Request<ActivateImmortalRockCommand>(ore);
    Request<RefillDynamiteStockCommand>();
    Play(2);
    const int sticks = Mine().DynamiteStock().CurrentStock();
    ASSERT_GT(sticks, 0);
    for (int roomNo = 1; roomNo <= Mine().RoomCount(); ++roomNo) {
        const MineRoom& room = *Mine().GetRoom(roomNo);
        std::vector<Vector3> places{room.ContainerCreatePoint(), room.TeleportExit()->Out().WorldPosition()};
        for (const int next : {roomNo, roomNo + 1})
            if (const MineRoom* other = Mine().GetRoom(next); other && other->EntranceDoor())
                places.push_back(other->EntranceDoor()->Object().WorldPosition());
        if (roomNo == Mine().RoomCount())
            for (const auto* rock : Mine().Object().FindInChildren<ImmortalRock>())
                places.push_back(rock->Object().WorldPosition() - Vector3{0, 0, 1.5f});
        for (const Vector3 from : places)
            for (const Vector3 to : places) {
                World().Player->TeleportTo(from, {});
                WalkTo(to, 6);
                ASSERT_EQ(Mine().DynamiteStock().CurrentStock(), sticks)
                    << "cave " << roomNo << ": " << from.x << ", " << from.z << " to " << to.x << ", " << to.z;
            }
    }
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

TEST_P(MinesTest, TheHudNamesTheCaveBeforeAShutGateAndSaysWhereOnlyEndlessRocksAreLeft) {
    Request<UnlockMineCommand>(ore);
    ASSERT_TRUE(GoIn());
    const auto& bar =
        Ref(game->bootstrap->ui.Get<UIPresenterBase>(UIType::MineUI))->Object().Need<MineUIView>().progressBar;
    for (const auto& [depth, cave] : {std::pair(-2.0f, '1'), {-1.0f, '1'}, {3.0f, '2'}}) {
        World().Player->TeleportTo(Mine().GetRoom(2)->Object().World().Point({0, 0, depth}), {});
        Play(0.1f);
        EXPECT_EQ(bar.textMineRoom->Text().back(), cave) << depth;
    }
    MineRoom& last = *Mine().GetRoom(Mine().RoomCount());
    World().Player->TeleportTo(last.ContainerCreatePoint(), {});
    Play(3);
    last.BreakAllRocks();
    Play(1);
    EXPECT_FALSE(bar.endless->IsActiveSelf()) << "nothing is left";
    Request<ActivateImmortalRockCommand>(ore);
    EXPECT_TRUE(bar.endless->IsActiveSelf());
    World().Player->TeleportTo(Mine().GetRoom(1)->ContainerCreatePoint(), {});
    Play(1);
    EXPECT_FALSE(bar.endless->IsActiveSelf());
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

INSTANTIATE_TEST_SUITE_P(AllThree, MinesTest, testing::Values(OreType::Bronze, OreType::Silver, OreType::Gold),
                         [](const auto& mine) { return ToText(mine.param); });
