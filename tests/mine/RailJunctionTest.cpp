#include "MineTest.h"
#include "mine/RailFollower.h"

using Direction = MineRailJunctionSwitch::Direction;

class RailJunctionTest : public MineTest {
protected:
    MineRail& Lay(std::vector<Vector3> points) {
        auto& rail = *resources.Get<MineRail>(ResourceKey::LAYOUT_MINE_PART_NORMALRAIL, scene.Root(), Vector3());
        rail.ApplyPoints(points);
        return rail;
    }
    RailFollower& follower = scene.Root().AddChild("Cart").Add<RailFollower>();
};

TEST_F(RailJunctionTest, ACartCrossesFromRoomToRoomAndBack) {
    int junctions = 0;
    for (const auto& child : mine->Object().Children())
        junctions += child->name.find("RailJunction_") != std::string::npos;
    EXPECT_EQ(junctions, 2 * (mine->RoomCount() - 1));
    const Ref junction = mine->Object().FindChild("BrokenRailJunction_0_1");
    EXPECT_TRUE(junction);

    MineRail &first = *mine->GetRoom(1)->NormalRail(), &second = *mine->GetRoom(2)->NormalRail();
    follower.Follow(first, first.Length() - 1, Direction::Forward);
    follower.Move(1.5f);
    EXPECT_EQ(follower.Rail(), &second);
    EXPECT_NEAR(follower.Distance(), 0.5f, 0.001f);
    follower.Follow(second, 0.5f, Direction::Backward);
    follower.Move(2);
    EXPECT_EQ(follower.Rail(), &first);
    EXPECT_NEAR(follower.Distance(), first.Length() - 1.5f, 0.001f);
    follower.Move(1000);
    EXPECT_TRUE(follower.IsAtEnd());
    mine->CleanUp();
    EXPECT_FALSE(junction) << "the next game would have it twice";
}

TEST_F(RailJunctionTest, WhereRailsRunAgainstEachOtherTheDirectionTurns) {
    MineRail &there = Lay({{0, 0, 0}, {0, 0, 10}}), &against = Lay({{0, 0, 20}, {0, 0, 10}});
    auto& junction = MineRailJunctionSwitch::Connect(
        {there, 1}, {against, 1}, {.aDirection = Direction::Forward, .bDirection = Direction::Forward}, "",
        scene.Root());
    follower.Follow(there, 9, Direction::Forward);
    follower.Move(3);
    EXPECT_EQ(follower.Object().WorldPosition(), (Vector3{0, 0, 12}));
    EXPECT_EQ(follower.GetDirection(), Direction::Backward);
    follower.Move(3);
    EXPECT_EQ(follower.Object().WorldPosition(), (Vector3{0, 0, 15}));

    junction.bridges[0].active = false;
    follower.Follow(there, 9, Direction::Forward);
    follower.Move(3);
    EXPECT_EQ(follower.Object().WorldPosition(), (Vector3{0, 0, 10}));
}

TEST_F(RailJunctionTest, RailsWithoutPointsJoinNothing) {
    auto& empty = *resources.Get<MineRail>(ResourceKey::LAYOUT_MINE_PART_NORMALRAIL, scene.Root(), Vector3());
    EXPECT_FALSE(MineRailJunctionSwitch::Connect(&Lay({{0, 0, 0}, {0, 0, 10}}), &empty, "", scene.Root()));
    EXPECT_FALSE(MineRailJunctionSwitch::Connect(nullptr, &empty, "", scene.Root()));
}

TEST_F(RailJunctionTest, InABentCaveTheCartStaysOnItsRails) {
    MineRail& rail = *mine->GetRoom(1)->NormalRail();
    const Vector3 cave = rail.Object().WorldPosition();
    const Vector3 end = mine->GetRoom(1)->ContainerCreatePoint() - cave;
    rail.ApplyPoints(
        {{end.x, 0, 0}, {end.x + 3, 0, end.z / 3}, {end.x - 3, 0, end.z * 2 / 3}, end, end + Vector3{0, 0, 3}});
    const SceneObject& cart = mine->GetOreContainer().Object();
    mine->RailSystem().PlayCreate(1);
    float widest = 0;
    for (int i = 0; i < 300; ++i) {
        PlayMine(1 / 60.0f);
        const Vector3 place = cart.WorldPosition();
        if (!cart.IsActive() || place.z < cave.z + 0.5f || place.z > cave.z + end.z - 0.5f) continue;
        float aside = 10;
        for (float at = 0; at < rail.Length(); at += 0.05f)
            aside = std::min(aside, (rail.WorldAt(at) - place).Length());
        widest = std::max(widest, aside);
    }
    EXPECT_LT(widest, 0.1f);
}

TEST_F(RailJunctionTest, TheFirstCartRidesInFromTheExitOnceItsRailsLie) {
    SceneObject& cart = mine->GetOreContainer().Object();
    mine->RailSystem().PlayCreate(1);
    EXPECT_EQ(cart.WorldPosition(), mine->ContainerExitPoint());
    EXPECT_FALSE(cart.IsActive());
    PlayMine(1);
    EXPECT_TRUE(cart.IsActive());
    EXPECT_TRUE(mine->RailSystem().IsMoving());
    PlayMine(5);
    EXPECT_EQ(cart.WorldPosition(), mine->GetRoom(1)->ContainerCreatePoint());
}
