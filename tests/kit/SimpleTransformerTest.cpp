/*
 * Exercises a component that brings objects to named poses along named curves, at once or over
 * time, and that can also bend a path or shake an object. The fixture registers two scene objects
 * as poses and two curves, and the tests refer to them by key. Time passes through Play or a
 * single long frame, with checks halfway and after the end. Several tests count the calls of the
 * done callback, because a caller may be waiting for it whatever becomes of the change.
 */
#include <fstream>

#include "TempFolder.h"
#include "TestGame.h"
#include "kit/SimpleTransformer.h"

class SimpleTransformerTest : public TestGame {
protected:
    SimpleTransformerTest() {
        end.SetRotation({0, 90, 0});
        end.SetScale({2, 2, 2});
        poses.AddPose("end", end);
        poses.AddPose("middle", middle);
        poses.AddCurve("linear", Linear);
        // Overshoots to 1.5 at half time and comes back to 1 at the end.
        poses.AddCurve("far", Curve(std::vector<Curve::Key>{{0, 0}, {0.5f, 1.5f}, {1, 1}}));
    }
    SceneObject& thing = scene.Root().AddChild("Thing");
    SceneObject& end = scene.Root().AddChild("End", {4, 0, 0});
    SceneObject& middle = scene.Root().AddChild("Middle", {2, 8, 0});
    SimpleTransformer& poses = scene.Root().AddChild("Poses").Add<SimpleTransformer>();
};

TEST_F(SimpleTransformerTest, AThingComesToAPoseThatMovesMeanwhile) {
    int done = 0;
    poses.Change(thing, {.endKey = "end", .curveKey = "linear", .duration = 1, .delay = 0.5f, .done = [&] { ++done; }});
    Play(0.45f);
    EXPECT_EQ(thing.Position(), Vector3{});
    // One second in all, less the delay of 0.5 s, is half of the duration: x 2 of 4, yaw 45 of 90,
    // scale 1.5 between 1 and 2.
    Play(0.55f);
    EXPECT_NEAR(thing.Position().x, 2, 0.1f);
    EXPECT_NEAR(thing.Rotation().y, 45, 2);
    EXPECT_NEAR(thing.Scale().x, 1.5f, 0.05f);
    // Moved in mid-flight: the goal is read from the pose while the change runs, not fixed at its
    // start.
    end.SetPosition({0, 0, 6});
    Play(0.6f);
    EXPECT_EQ(thing.Position(), (Vector3{0, 0, 6}));
    EXPECT_EQ(done, 1);

    poses.ChangeImmediate(thing, "middle", SimpleTransformer::Position);
    EXPECT_EQ(thing.Position(), (Vector3{2, 8, 0}));
    // Position alone was asked for, so the scale of 2 from the earlier change stays.
    EXPECT_NEAR(thing.Scale().x, 2, 0.001f);
}

TEST_F(SimpleTransformerTest, ACurveMayLeadBeyondTheEndUnlessItIsClamped) {
    for (const bool isClamped : {false, true}) {
        thing.SetPosition({});
        poses.Change(thing, {.endKey = "end", .curveKey = "far", .duration = 1, .isClamped = isClamped});
        Play(0.5f);
        // At half time the curve gives 1.5, so x is 1.5 * 4 = 6; clamping holds it at 4.
        EXPECT_NEAR(thing.Position().x, isClamped ? 4 : 6, 0.2f);
        Play(0.6f);
        EXPECT_EQ(thing.Position().x, 4);
    }
}

TEST_F(SimpleTransformerTest, PlaceTurnAndSizeEachObeyTheLastChange) {
    poses.stopsLast = true;
    int done = 0;
    poses.Change(thing, {.endKey = "end", .curveKey = "linear", .duration = 1, .done = [&] { ++done; }});
    Play(0.5f);
    // Takes the scale away from the running change, which goes on with place and turn.
    poses.ChangeImmediate(thing, "middle", SimpleTransformer::Scale);
    EXPECT_EQ(thing.Scale(), (Vector3{1, 1, 1}));
    poses.Change(thing,
                 {.endKey = "middle", .curveKey = "linear", .duration = 1, .option = SimpleTransformer::Rotation});
    Play(0.6f);
    EXPECT_EQ(thing.Position(), (Vector3{4, 0, 0})) << "nobody has sent it elsewhere";
    EXPECT_NEAR(thing.Scale().x, 1, 0.001f);
    // The yaw was about 45 when the second change took over; after 0.6 of its way back to 0 about
    // 18 is left.
    EXPECT_LT(thing.Rotation().y, 30);
    EXPECT_EQ(done, 1);
}

TEST_F(SimpleTransformerTest, APoseWithinItsParentIsOneForAnyParent) {
    SceneObject& cart = scene.Root().AddChild("Cart", {100, 0, 0});
    cart.SetRotation({0, 180, 0});
    SceneObject& ore = cart.AddChild("Ore");
    poses.ChangeImmediate(ore, "middle", SimpleTransformer::Position, true);
    // With isLocal the pose's own local values are used within the cart. As a world place this is
    // 98, 8, 0, since the cart stands at x 100 and is turned by 180 degrees.
    EXPECT_EQ(ore.Position(), (Vector3{2, 8, 0}));
    poses.Change(ore, {.endKey = "end", .curveKey = "linear", .duration = 1, .isLocal = true});
    Play(1.1f);
    EXPECT_EQ(ore.Position(), (Vector3{4, 0, 0}));
    EXPECT_NEAR(ore.Rotation().y, 90, 0.01f);
}

TEST_F(SimpleTransformerTest, ABendPassesItsMiddleAndAShakeEndsWhereItBegan) {
    poses.ChangePositionBezier(thing, {.middleKey = "middle", .endKey = "end", .curveKey = "linear", .duration = 1});
    Play(0.5f);
    // The middle pose is a control point that the path bends towards: halfway, y is 2 * 0.5 * 0.5
    // * 8 = 4, not 8.
    EXPECT_NEAR(thing.Position().y, 4, 0.1f);
    Play(0.6f);
    EXPECT_EQ(thing.Position(), (Vector3{4, 0, 0}));

    float furthest = 0;
    poses.Shake(thing, 0.3f, 3, 1, 0.5f);
    for (int i = 0; i < 30; ++i) {
        Play(1 / 60.0f);
        furthest = std::max(furthest, (thing.Position() - Vector3{4, 0, 0}).Length());
    }
    EXPECT_NEAR(furthest, 1, 0.05f);
    EXPECT_EQ(thing.Position(), (Vector3{4, 0, 0}));
}

TEST_F(SimpleTransformerTest, WhoeverWaitsForTheEndHearsOfItAlsoIfTheThingIsGone) {
    // After 0.1 s the object is destroyed in mid-flight without a delay, and while still waiting
    // with one.
    for (const float delay : {0.0f, 0.5f}) {
        int done = 0;
        SceneObject& shortLived = scene.Root().AddChild("ShortLived");
        poses.Change(shortLived,
                     {.endKey = "end", .curveKey = "linear", .duration = 1, .delay = delay, .done = [&] { ++done; }});
        Play(0.1f);
        shortLived.Destroy();
        // Runs past the whole 1.5 s, so that a second call of done would be counted too.
        Play(1.6f);
        EXPECT_EQ(done, 1) << delay;
    }
}

TEST_F(SimpleTransformerTest, ABendCanKeepThePaceOfThePhysics) {
    poses.ChangePositionBezier(thing, {.middleKey = "middle",
                                       .endKey = "end",
                                       .curveKey = "linear",
                                       .duration = 1,
                                       .updateOption = SimpleTransformer::EUpdateOption::FixedStep});
    std::vector<float> places;
    const Subscription stepping = scene.physicsStepped.Subscribe([&] { places.push_back(thing.Position().x); });
    scene.Frame(0.5f);
    ASSERT_GE(places.size(), 2u);
    // One frame holds several physics steps, and the object has to move in each: after step i + 1
    // the linear curve has covered step * (i + 1) of the 4 units.
    for (std::size_t i = 0; i < places.size(); ++i)
        EXPECT_NEAR(places[i], 4 * scene.physicsStep * static_cast<float>(i + 1), 0.001f);
    Play(0.6f);
    EXPECT_EQ(thing.Position(), (Vector3{4, 0, 0}));
}

TEST_F(SimpleTransformerTest, PosesAndCurvesCanBeAuthored) {
    const TempFolder folder;
    // The temporary stream closes at the end of this statement, so the file is complete before
    // Templates reads the folder.
    std::ofstream(folder.path / "Door.json") << R"({
        "name": "Door",
        "components": [{"type": "SimpleTransformer", "_infos": {"open": "Open"}, "_curves": {"soft": "SmoothStep"}}],
        "children": [{"name": "Open", "position": [0, 2, 0]}]
    })";
    Templates own(scene, folder.path);
    const SceneObject& door = own.Create("Door", scene.Root());
    // A duration of 0 puts the object in place within the call; no frame is played before the
    // check.
    door.Need<SimpleTransformer>().Change(thing, {.endKey = "open", .curveKey = "soft", .duration = 0});
    EXPECT_EQ(thing.Position(), (Vector3{0, 2, 0}));
}

TEST_F(SimpleTransformerTest, AnUnknownKeyIsToldAndNothingMoves) {
    std::vector<std::string> errors;
    scene.log = [&](const std::string& error) { errors.push_back(error); };
    bool isDone = false;
    // An unknown key still calls done, so that nobody waits forever. Either kind of key, pose or
    // curve, costs one error per call.
    poses.Change(thing, {.endKey = "nowhere", .curveKey = "linear", .duration = 1, .done = [&] { isDone = true; }});
    poses.ChangePositionBezier(thing, {.middleKey = "middle", .endKey = "end", .curveKey = "none", .duration = 1});
    Play(0.5f);
    EXPECT_TRUE(isDone);
    EXPECT_EQ(errors.size(), 2u);
    EXPECT_EQ(thing.Position(), Vector3{});
}
