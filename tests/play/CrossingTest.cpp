#include "FullTown.h"
#include "PlayTest.h"
#include "data/names/MineOf.h"
#include "engine/physics/CharacterMover.h"
#include "engine/physics/Physics.h"
#include "mine/MineLayout.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"

// He runs with free hands from one place that he uses to another, past stands and tables that are full.
// PLAY_TOWN=folder runs all ways of the town that is saved there.
class CrossingTest : public PlayTest {
protected:
    void SetUp() override {
        if (town) {
            game.reset();
            std::filesystem::remove_all(folder.path);
            std::filesystem::copy(town, folder.path, std::filesystem::copy_options::recursive);
        } else {
            OwnEverything(User());
            Quit();
        }
        Start();
        Play(1);
    }

    struct Spot {
        std::string name;
        Vector3 place;
    };
    std::vector<Spot> Spots() const {
        std::vector<Spot> spots;
        for (const FurnitureBase* thing : World().FurnitureBases) {
            if (!thing->Object().IsActive()) continue;
            const std::string& name = thing->Object().name;
            if (const auto* forge = dynamic_cast<const CraftMakingStand*>(thing)) {
                spots.push_back({"the tray of " + name, forge->MaterialStand().Dest4Worker()});
                spots.push_back({"the anvil of " + name, forge->MakerPosition()});
            } else if (const auto* counter = dynamic_cast<const CashCounter*>(thing)) {
                spots.push_back({"the counter", counter->CashierPosition()});
                spots.push_back({"the gold", counter->Gold().Object().WorldPosition()});
            } else if (dynamic_cast<const DisplayStand*>(thing)) {
                spots.push_back({name, thing->Object().World().Point({0, 0, -0.4f})});
            }
        }
        for (const MineType mine : {MineType::Bronze, MineType::Silver, MineType::Gold}) {
            const TeleportCave& cave = World().Town->GetTeleport(mine);
            if (User().GetPlace(cave.Beacon().GetPlaceType()) > 0)
                spots.push_back({"the " + ToText(mine) + " mine", cave.Out().WorldPosition()});
        }
        return spots;
    }

    static float LengthOfWay(WalkMap& map, Vector3 from, Vector3 to) {
        float length = 0;
        for (const Vector3 turn : map.Find(from, to)) length += (turn - std::exchange(from, turn)).Length();
        return length;
    }
    Vector3 AheadOnTheWayTo(Vector3 place, float distance) const {
        Vector3 ahead = Miner();
        for (const Vector3 turn : game->scene.services.Get<WalkMap>().Find(ahead, place)) {
            const Vector3 leg{turn.x - ahead.x, 0, turn.z - ahead.z};
            const float length = leg.Length();
            if (length > distance) return ahead + leg * (distance / length);
            ahead = ahead + leg;
            distance -= length;
        }
        return ahead;
    }

    // Also in a town where not all of them are built.
    void FillStands() const {
        using enum CheatTarget;
        CheatActions console(Phase().Access());
        for (const CheatTarget stand : {Mine1OreStand, Mine2OreStand, Mine3OreStand})
            console.Execute({.action = CheatAction::FillOreToMax, .target = stand});
        for (const auto& [table, weapon] : {std::pair(SwordOutput, ProductType::Sword),
                                            {AxeOutput, ProductType::Axe},
                                            {HammerOutput, ProductType::Hammer}})
            console.Execute({.action = CheatAction::FillProductToMax, .target = table, .productType = weapon});
    }
    void EmptyHands() {
        const auto isDone = [&] { return !World().Player->HasCarriedObject(); };
        if (isDone()) return;
        World().Player->TeleportTo(World().FindPlaceObject(PlaceType::TrashCan)->World().Point({0, 0, 0.85f}), {});
        PlayUntil(9, isDone);
    }

    void PullPastEverything(WalkMap& map, Vector3 from, Vector3 to) const {
        constexpr float distance = 2.5f;
        constexpr float detour = 1.5f;
        constexpr float step = 0.05f;
        auto& mover = World().Player->Transform().Need<CharacterMover>();
        int tries = 0;
        int hangs = 0;
        std::string where;
        for (Vector3 start = from; start.x < to.x; start.x += 0.5f)
            for (start.z = from.z; start.z < to.z; start.z += 0.5f)
                for (int side = 0; side < 8; ++side) {
                    const Vector3 way = Placement::Turned({0, side * 45.0f + 10, 0}).forward;
                    const Vector3 goal = start + way * distance;
                    if (!map.IsFree(start) || !map.IsFree(goal) || map.IsFree(start, goal)) continue;
                    if (LengthOfWay(map, start, goal) > distance + detour) continue;
                    ++tries;
                    World().Player->TeleportTo(start, {});
                    mover.MoveRound({}, false);
                    for (float path = 0; path < distance + detour; path += step) mover.MoveRound(way * step, false);
                    const Vector3 before = Miner();
                    for (int i = 0; i < 10; ++i) mover.MoveRound(way * step, false);
                    if ((Miner() - before).Length() > 2 * step || Dot(Miner() - start, way) > distance) continue;
                    ++hangs;
                    where += "\nat " + std::to_string(Miner().x) + " " + std::to_string(Miner().z) + ", pulled from " +
                             std::to_string(start.x) + " " + std::to_string(start.z);
                }
        EXPECT_GT(tries, 200);
        EXPECT_LE(hangs, tries / 100) << where;
    }

    const char* const town = std::getenv("PLAY_TOWN");
};

TEST_F(CrossingTest, WhoRunsThroughTheTownArrivesWithFreeHands) {
    const int every = town ? 1 : 5;
    const std::vector<Spot> spots = Spots();
    int pairs = 0;
    int ways = 0;
    std::string wrong;
    for (const Spot& from : spots)
        for (const Spot& to : spots) {
            if (&from == &to || ++pairs % every > 0) continue;
            Request<UICommand>(UICommandType::CloseAllPopups);
            EmptyHands();
            FillStands();
            World().Player->TeleportTo(from.place, {});
            Play(0.1f);
            GoTo(to.place);
            ++ways;
            if (World().Player->HasCarriedObject()) wrong += "\nfrom " + from.name + " to " + to.name;
        }
    std::printf("%d ways\n", ways);
    EXPECT_GT(ways, 20);
    EXPECT_LE(std::ranges::count(wrong, '\n'), ways / 50) << "His hands fill on the way" << wrong;
}

// He is pulled in one of eight directions, straight at what lies some steps ahead, and corrected twice a second.
TEST_F(CrossingTest, AThumbThatPullsRoughlyGetsRoundCorners) {
    constexpr float farSight = 5;  // m
    auto& map = game->scene.services.Get<WalkMap>();
    const int every = town ? 1 : 5;
    const std::vector<Spot> spots = Spots();
    int pairs = 0;
    int ways = 0;
    int stands = 0;
    std::string where;
    for (const Spot& from : spots)
        for (const Spot& to : spots) {
            if (&from == &to || ++pairs % every > 0) continue;
            Request<UICommand>(UICommandType::CloseAllPopups);
            EmptyHands();
            World().Player->TeleportTo(from.place, {});
            Play(0.1f);
            WaitForCamera();
            ++ways;
            float sight = farSight;
            float nearest = INFINITY;
            bool isThere = false;
            game->fingers.Begin(0, thumb);
            for (int look = 0; look < 60 && !isThere; ++look) {
                PullRoughlyTowards(AheadOnTheWayTo(to.place, sight));
                isThere = PlayUntil(0.5f, [&] { return (Miner() - to.place).Length() < 1; });
                const float left = LengthOfWay(map, Miner(), to.place);
                if (isThere || left < std::exchange(nearest, std::min(nearest, left)) - 0.15f) continue;
                ++stands;
                sight /= 2;  // he looks closer
                where += "\nat " + std::to_string(Miner().x) + " " + std::to_string(Miner().z) + " from " + from.name +
                         " to " + to.name;
            }
            game->fingers.End(0, thumb);
            Play(0.1f);
            EXPECT_TRUE(isThere) << "from " << from.name << " to " << to.name;
        }
    std::printf("%d ways, stood %d times\n", ways, stands);
    EXPECT_LE(stands, ways / 6) << "He hangs on corners" << where;
}

// His thumb stays where it is, down and to the left.
TEST_F(CrossingTest, NothingBehindTheAxeForgeHoldsWhoComesFromTheGoldMine) {
    const Vector3 door = World().Town->GetTeleport(MineType::Gold).Out().WorldPosition();
    for (const float aside : {-0.9f, -0.6f, -0.3f, 0.0f, 0.3f}) {
        Request<UICommand>(UICommandType::CloseAllPopups);
        EmptyHands();
        World().Player->TeleportTo(door + Vector3{aside, 0, -1.2f}, {});
        WaitForCamera();
        game->fingers.Begin(0, thumb);
        Play(0.1f);
        game->fingers.Move(0, thumb + Vector2{-120, -140});
        EXPECT_TRUE(PlayUntil(5, [&] { return Miner().z < 3; }))
            << "he hangs at " << Miner().x << " " << Miner().z << ", " << aside << " m beside the door";
        game->fingers.End(0, thumb);
        Play(0.1f);
    }
}

// Crates close the nook beside the table.
TEST_F(CrossingTest, WhoIsPulledAtTheGoldMineFromTheRightGlidesPastItsTable) {
    const TeleportCave& cave = World().Town->GetTeleport(MineType::Gold);
    for (const Vector3 from : {Vector3{19.7f, 0, 9.9f}, {20.7f, 0, 8.9f}, {20.7f, 0, 9.9f}, {21.7f, 0, 9.9f}}) {
        Request<UICommand>(UICommandType::CloseAllPopups);
        EmptyHands();
        FillStands();
        World().Player->TeleportTo(from, {});
        WaitForCamera();
        game->fingers.Begin(0, thumb);
        Play(0.1f);
        PushTowards(cave.In().WorldPosition());
        EXPECT_TRUE(PlayUntil(5, [&] { return Miner().x < cave.Out().WorldPosition().x + 2; }))
            << "he hangs at " << Miner().x << " " << Miner().z << " from " << from.x << " " << from.z;
        EXPECT_FALSE(World().Player->HasCarriedObject());
        game->fingers.End(0, thumb);
        Play(0.1f);
    }
}

// Short pulls, each only roughly right, and in between the thumb is off for a moment.
TEST_F(CrossingTest, WhoLiftsHisThumbToPullAnewArrivesWithFreeHands) {
    constexpr float sight = 3;  // m
    std::minstd_rand dice(1);
    const auto between = [&](float from, float to) {
        return from + (to - from) * static_cast<float>(dice() % 1000) / 1000;
    };
    const std::vector<Spot> spots = Spots();
    int ways = 0;
    std::string wrong;
    for (const Spot& to : spots)
        for (const Spot& from : spots) {
            if (&from == &to || !to.name.ends_with("mine")) continue;
            Request<UICommand>(UICommandType::CloseAllPopups);
            EmptyHands();
            FillStands();
            World().Player->TeleportTo(from.place, {});
            WaitForCamera();
            ++ways;
            const auto isOver = [&] {
                return World().Player->HasCarriedObject() || (Miner() - to.place).Length() < 1 ||
                       !IsIn(PlaygroundType::OnGround);
            };
            for (int pull = 0; pull < 30 && !isOver(); ++pull) {
                const Vector2 push = PushTo(AheadOnTheWayTo(to.place, sight));
                const float angle = std::atan2(push.y, push.x) + between(-0.4f, 0.4f);
                game->fingers.Begin(0, thumb);
                Play(0.03f);
                game->fingers.Move(0, thumb + Vector2{std::cos(angle), std::sin(angle)} * 200);
                PlayUntil(between(0.3f, 1.2f), isOver);
                game->fingers.End(0, thumb);
                PlayUntil(between(0.1f, 0.3f), isOver);
            }
            if (World().Player->HasCarriedObject())
                wrong += "\nat " + std::to_string(Miner().x) + " " + std::to_string(Miner().z) + " from " + from.name +
                         " to " + to.name;
            if (IsIn(PlaygroundType::OnGround)) continue;
            Play(3);  // he has come too close to a door
            Phase().ChangePlayGround(PlaygroundType::OnGround, World().Town->GetTeleport(MineType::Bronze).Beacon());
            Play(6);
        }
    std::printf("%d ways\n", ways);
    EXPECT_GT(ways, 20);
    EXPECT_LE(std::ranges::count(wrong, '\n'), ways / 20) << "His hands fill on the way" << wrong;
}

// From everywhere, in eight directions, past whatever one could walk round within two steps.
TEST_F(CrossingTest, HeHangsOnNothingThatIsEasilyWalkedRound) {
    Request<UICommand>(UICommandType::CloseAllPopups);
    PullPastEverything(game->scene.services.Get<WalkMap>(), {-10.5f, 0, -6.5f}, {24, 0, 13});
}

// There the town ends.
TEST_F(CrossingTest, HeGetsRoundTheOutermostShelf) {
    constexpr Vector3 behind{21.9f, 0, 0.5f}, before{21.3f, 0, -3.5f};
    Request<UICommand>(UICommandType::CloseAllPopups);
    for (const auto& [from, to] : {std::pair(behind, before), std::pair(before, behind)})
        for (const float aside : {-0.5f, 0.0f, 0.5f}) {
            World().Player->TeleportTo(from + Vector3{aside, 0, 0}, {});
            EXPECT_TRUE(WalkTo(to, 3, [&, to = to] { return (Miner() - to).Length() < 0.5f; }))
                << "he hangs at " << Miner().x << " " << Miner().z;
        }
}

TEST_F(CrossingTest, HeHangsOnNoRockThatIsEasilyWalkedRound) {
    const auto& physics = game->scene.services.Get<Physics>();
    for (const MineType type : {MineType::Bronze, MineType::Silver, MineType::Gold}) {
        MineLayout& mine = *World().GetMineLayout(type);
        Request<UICommand>(UICommandType::CloseAllPopups);
        ASSERT_TRUE(EnterMine(type));
        const MineRoom& room = *mine.GetRoom(mine.RoomCount() - 1);
        World().Player->TeleportTo(room.ContainerCreatePoint(), {});
        Play(3);

        const float half = room.Design().Columns * 1.5f;
        const Vector3 left = room.Object().World().Point({-half, 0, 1.5f});
        const Vector3 right = room.Object().World().Point({half, 0, room.Design().Rows * 3 - 1.5f});
        WalkMap map(physics, "Player", 0.35f, {left, {right.x, 0, left.z}, right, {left.x, 0, right.z}});
        PullPastEverything(map, left, right);

        ASSERT_TRUE(LeaveMine());
    }
}

// He is pulled towards the bin and lifted half a step too early. Or he has turned round there.
TEST_F(CrossingTest, TheBinTakesFromWhomeverStaysBesideIt) {
    constexpr float ring = 0.35f;
    constexpr float halfAStep = 0.3f;
    const SceneObject& bin = *World().FindPlaceObject(PlaceType::TrashCan);
    const Shape& zone = bin.Need<Collider>().Space();
    const auto isLoaded = [&] { return World().Player->HasCarriedObject(); };
    int sides = 0;
    for (int side = 0; side < 16; ++side) {
        const float heading = side * 22.5f;
        const Vector3 way = Placement::Turned({0, heading, 0}).forward;
        Vector3 place = zone.centre - way * 2;
        while (zone.PushOutSideways(place, ring + halfAStep).depth <= 0) place = place + way * 0.02f;
        const Vector3 start = place - way * 0.5f;
        auto& map = game->scene.services.Get<WalkMap>();
        if (!map.IsFree(place) || !map.IsFree(start)) continue;
        ++sides;
        Request<UICommand>(UICommandType::CloseAllPopups);
        for (const float aside : {0, 180}) {
            EmptyHands();
            World().Player->TeleportTo(start, {0, heading, 0});
            WalkTo(zone.centre, 3, [&] { return Dot(place - Miner(), way) < 0.1f; });
            World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Hammer)});
            if (aside > 0) World().Player->TeleportTo(Miner(), {0, heading + aside, 0});
            EXPECT_FALSE(PlayUntil(0.9f, [&] { return !isLoaded(); })) << "he may still go on";
            EXPECT_TRUE(PlayUntil(4, [&] { return !isLoaded(); }))
                << "from " << heading << ", " << aside << " aside, at " << Miner().x << " " << Miner().z;
        }
    }
    EXPECT_GE(sides, 5);
}

TEST_F(CrossingTest, WhoIsPulledAtTheWallBesideAGateFindsThrough) {
    for (const MineType type : {MineType::Bronze, MineType::Silver, MineType::Gold}) {
        MineLayout& mine = *World().GetMineLayout(type);
        Request<UICommand>(UICommandType::CloseAllPopups);
        ASSERT_TRUE(EnterMine(type));
        mine.GetRoom(1)->BreakAllRocks();
        const Placement& gate = mine.GetRoom(2)->Object().World();
        for (const float side : {-2.4f, 2.4f}) {
            World().Player->TeleportTo(gate.Point({side, 0, -2.3f}), {});
            Play(0.1f);
            WalkTo(gate.Point({side, 0, 20}), 2);
            EXPECT_GT(gate.OwnPoint(Miner()).z, 0) << ToText(type) << side;
        }
        ASSERT_TRUE(LeaveMine());
    }
}
