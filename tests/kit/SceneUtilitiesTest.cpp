/*
 * Exercises helpers that attach, find, scale, turn and arrange scene objects, by running them in a
 * live test scene and comparing the transforms that result. The fixture puts two siblings under
 * the root, one to be handled and one that mostly serves as its holder. Effects that need time are
 * driven with Play, while others act within the call or through a tick called by hand. Position is
 * relative to the parent, so after an attachment the expected values are offsets from the holder.
 */
#include "TestGame.h"
#include "engine/graphics/Visual.h"
#include "kit/PositionGrid.h"
#include "kit/SceneUtilities.h"
#include "kit/WorldUpStabilizer.h"

class SceneUtilitiesTest : public TestGame {
protected:
    SceneObject& thing = scene.Root().AddChild("Thing", {5, 0, 0});
    SceneObject& hand = scene.Root().AddChild("Hand", {1, 2, 3});
};

TEST_F(SceneUtilitiesTest, WhatJumpsIntoAHandArrivesExactly) {
    bool hasArrived = false;
    bool wasInterrupted = false;
    // The parent changes within this call while the world place is kept, so the flight then runs
    // in the space of the hand.
    AttachTo(thing, hand,
             {.offset = {0, 0.5f, 0},
              .duration = 0.4f,
              .jumpPower = 2,
              .spin = Vector3{0, 350, 0},
              .delay = 0.1f,
              .onArrived = [&] { hasArrived = true; },
              .onInterrupted = [&] { wasInterrupted = true; }});
    EXPECT_EQ(thing.Parent(), &hand);
    EXPECT_EQ(thing.WorldPosition(), (Vector3{5, 0, 0})) << "it starts where it was";
    float highest = 0;
    float mostTurned = 0;
    // 40 frames of 1/60 s are about 0.67 s, more than the 0.1 s of delay and 0.4 s of flight
    // together.
    for (int i = 0; i < 40; ++i) {
        hand.SetPosition(hand.Position() + Vector3{0.1f, 0, 0});  // a hand that moves
        Play(1 / 60.0f);
        highest = std::max(highest, thing.Position().y);
        mostTurned = std::max(mostTurned, std::abs(thing.Rotation().y));
    }
    EXPECT_GT(highest, 1);
    // A spin of 350 degrees is the same turn as -10, so the angle may not exceed 10 but for
    // rounding.
    EXPECT_LE(mostTurned, 10.1f) << "it turns the short way";
    EXPECT_TRUE(hasArrived);
    EXPECT_FALSE(wasInterrupted);
    EXPECT_EQ(thing.Position(), (Vector3{0, 0.5f, 0}));
}

TEST_F(SceneUtilitiesTest, AJumpThatIsStoppedOrLosesItsThingIsInterrupted) {
    int interruptions = 0;
    const Jump jump = {.duration = 1, .onArrived = [] { FAIL(); }, .onInterrupted = [&] { ++interruptions; }};
    Running first = AttachTo(thing, hand, jump);
    Play(0.5f);
    first.Stop();
    EXPECT_EQ(interruptions, 1);
    AttachTo(thing, hand, jump);
    thing.Destroy();
    EXPECT_EQ(interruptions, 2);
    // Long enough for a flight of one second to arrive if it were still running, which would call
    // FAIL.
    Play(1);
}

TEST_F(SceneUtilitiesTest, FindsPlacesByNameWhateverTheirCapitals) {
    SceneObject& back = thing.AddChild("Body").AddChild("BackPack");
    EXPECT_EQ(FindSocket(thing, "backpack"), &back);
    EXPECT_EQ(FindSocket(thing, "moo"), nullptr);
    EXPECT_EQ(FindSocket(thing, ""), nullptr);

    thing.Add<Visual>().Show("Player");
    SceneObject* socket = FindSocket(thing, "HandR");
    // This has to end the test: with a null socket the next comparison could hold with null on
    // both sides.
    ASSERT_NE(socket, nullptr) << "parts of a model are places, too";
    EXPECT_EQ(FindSocket(thing, "handr"), socket);
}

TEST_F(SceneUtilitiesTest, AThingCanBeAsLargeAsItShallWhateverHoldsIt) {
    hand.SetScale({2, 4, 1});
    thing.SetParent(hand);
    // The thing goes first, while the hand still has the scale 2, 4, 1, so it needs the local
    // scale 0.5, 0.5, 3 to be 1, 2, 3 in the world.
    for (SceneObject* scaled : {&thing, &hand}) {
        SetWorldScale(*scaled, {1, 2, 3});
        EXPECT_EQ(scaled->World().Scale(), (Vector3{1, 2, 3}));
    }
}

TEST_F(SceneUtilitiesTest, ALabelTurnsToTheCamera) {
    visuals.camera = Camera::LookingAt({}, 50, 30, 40, 16, 1);
    LookAtCamera look;
    look.Tick();  // nothing to turn yet
    look.Initialize(hand);
    look.Tick();
    const Vector3 toCamera = visuals.camera.placement.at - hand.WorldPosition();
    EXPECT_NEAR(hand.World().forward.y, 0, 1e-5f) << "it stays upright";
    // No y in the cross product means that both directions lie on one line when seen from above.
    EXPECT_NEAR(Cross(hand.World().forward, toCamera).y, 0, 1e-3f);
    look.Initialize(hand, {}, false);
    look.Tick();
    EXPECT_NEAR(Dot(hand.World().forward, Normalized(toCamera)), 1, 1e-5f);
    look.LateTick();
    // The late tick copies the direction in which the camera looks, whereas the tick before
    // pointed at the camera's place.
    EXPECT_NEAR(Dot(hand.World().forward, visuals.camera.placement.forward), 1, 1e-5f);
}

TEST_F(SceneUtilitiesTest, NumbersForSavedThingsGrowWhateverTheClockDoes) {
    TimestampIDGenerator ids(scene);
    scene.SetWallClock(1000);
    EXPECT_EQ(ids.Next(), 1000);
    EXPECT_EQ(ids.Next(), 1001);
    scene.SetWallClock(10);
    // An ID is the clock's time unless that is not above the last ID; then it is the last plus
    // one.
    EXPECT_EQ(ids.Next(), 1002);
}

TEST_F(SceneUtilitiesTest, ADecorationStaysUprightWhenItsBodyTilts) {
    SceneObject& hat = thing.AddChild("Hat");
    hat.SetRotation({10, 0, 0});
    hat.Add<WorldUpStabilizer>();
    thing.SetRotation({40, 90, 0});
    Play(0.1f);
    const Vector3 turn = hat.World().Rotation();
    EXPECT_NEAR(turn.x, 10, 0.01f);
    EXPECT_NEAR(turn.y, 90, 2.5f);
    EXPECT_NEAR(turn.z, 0, 0.01f);
}

TEST_F(SceneUtilitiesTest, AGridPutsChildrenInRowsThatAreNotQuiteStraight) {
    for (int i = 0; i < 5; ++i) thing.AddChild("Ore", {9, static_cast<float>(i), 9});
    const auto places = [&] {
        std::vector<Vector3> found;
        for (const auto& child : thing.Children()) found.push_back(child->Position());
        return found;
    };
    auto& grid = thing.Add<PositionGrid>();
    const std::vector<Vector3> first = places();
    grid.ArrangeChildren();
    // Adding the component has already arranged the children, and arranging again gives the same
    // jitter.
    EXPECT_EQ(places(), first);
    for (int i = 0; i < 4; ++i) EXPECT_NEAR(first[i].z, -0.5f, 0.1f);
    EXPECT_NE(first[0].z, first[1].z);

    grid.useZJitter = false;
    grid.ArrangeChildren();
    // Four columns centred on zero give x from -1.5 to 1.5; the fifth child opens the second row
    // at z 0.5, and y stays as it was.
    EXPECT_EQ(places(),
              (std::vector<Vector3>{
                  {-1.5f, 0, -0.5f}, {-0.5f, 1, -0.5f}, {0.5f, 2, -0.5f}, {1.5f, 3, -0.5f}, {-1.5f, 4, 0.5f}}));
    grid.columnCount = 0;  // one column
    grid.centerPivot = grid.keepChildLocalY = false;
    grid.ArrangeChildren();
    EXPECT_EQ(places().back(), (Vector3{0, 0, 4}));
}

TEST_F(SceneUtilitiesTest, WhatIsGivenBackOnItsWayDoesNotFlyOnForTheNextBorrower) {
    SceneObject& miner = templates.Borrow("miner", scene.Root(), Vector3{});
    bool isInterrupted = false;
    AttachTo(miner, thing, {.offset = {5, 0, 0}, .duration = 1, .onInterrupted = [&] { isInterrupted = true; }});
    templates.GiveBack(miner);
    EXPECT_TRUE(isInterrupted);
    // The same object has to come back, or the check after Play would say nothing about a leftover
    // flight.
    EXPECT_EQ(&templates.Borrow("miner", scene.Root(), Vector3{7, 0, 0}), &miner);
    Play(2);
    EXPECT_EQ(miner.Position().x, 7);
}
