/*
 * Checks which target the guide points at and how its two arrows behave. GuideFocusManager keeps
 * the requests and picks one for the current playground; GuideFocusRuntimeController moves and
 * hides the arrows, and can also be given a request directly through Focus. The fixture is the
 * context that turns places and beacons into scene objects: every place is the forge, every beacon
 * the pad.
 */
#include "TestGame.h"
#include "guide/GuideFocusManager.h"
#include "guide/GuideFocusRuntimeController.h"
#include "guide/GuideFocusTargetMarker.h"

class GuideFocusManagerTest : public TestGame {
protected:
    PlaygroundType CurrentPlaygroundType() override { return playground; }
    SceneObject* GetGuideFocusTarget(PlaceType) override { return forge.Get(); }
    SceneObject* GetGuideFocusTarget(UnlockBeacon) override { return pad.Get(); }

    // Gives null for an arrow that is hidden, so a test can ask for it as for a yes or no. The
    // child itself must exist, as it is not checked.
    const SceneObject* Arrow(const char* name) const {
        const SceneObject* arrow = guide.Object().FindChild(name);
        return arrow->IsActive() ? arrow : nullptr;
    }

    GuideFocusRuntimeController& guide =
        *resources.Get<GuideFocusRuntimeController>("CommonAlone/GuideFocusObject.prefab");
    // Takes guide by reference, so guide has to be declared first.
    GuideFocusManager focus{*this, guide};
    Ref<SceneObject> forge = scene.Root().AddChild("Forge", {0, 0, 20});
    Ref<SceneObject> pad = scene.Root().AddChild("Pad", {20, 0, 0});
    Ref<SceneObject> miner = scene.Root().AddChild("Miner");
    PlaygroundType playground = PlaygroundType::OnGround;
};

TEST_F(GuideFocusManagerTest, PointsAtTheNewestThatIsMeantForThisPlace) {
    focus.Show(PlaceType::Workbench_Sword, PlaygroundType::OnGround, 0);
    focus.Show(UnlockBeacon::BronzeMine2, PlaygroundType::UnGround_Bronze, 0);
    EXPECT_EQ(focus.GetActiveTarget(), forge.Get());
    playground = PlaygroundType::UnGround_Bronze;
    // Changing the playground tells the manager nothing, so it has to be asked to choose again.
    focus.Refresh();
    EXPECT_EQ(focus.GetActiveTarget(), pad.Get());
    focus.Release(UnlockBeacon::BronzeMine2);
    // The request for the forge is still there, but it is meant for another playground, so nothing
    // is left to point at.
    EXPECT_EQ(focus.GetActiveTarget(), nullptr);
    playground = PlaygroundType::OnGround;
    // A request for None counts on any playground and, being the newest, wins over the forge,
    // which comes back once it is released.
    focus.Show(UnlockBeacon::CashCounter, PlaygroundType::None, 0);
    EXPECT_EQ(focus.GetActiveTarget(), pad.Get());
    focus.Release(UnlockBeacon::CashCounter);
    EXPECT_EQ(focus.GetActiveTarget(), forge.Get());
    focus.Clear();
    EXPECT_EQ(focus.GetActiveTarget(), nullptr);
}

TEST_F(GuideFocusManagerTest, TheArrowsAreSeenFromAfarAtFirstAndLaterOnlyNearby) {
    guide.SetActor(*miner);
    focus.Show(PlaceType::Workbench_Sword, PlaygroundType::None, 1);
    Play(0.1f);
    ASSERT_TRUE(Arrow("NavigationArrow") && Arrow("PathArrow"));
    EXPECT_EQ(Arrow("NavigationArrow")->WorldPosition(), (Vector3{0, 4, 20}));
    // The miner stands at the origin and the target at z = 20, so the path arrow lies 2.2 in front
    // of him, just above the ground.
    EXPECT_EQ(Arrow("PathArrow")->WorldPosition(), (Vector3{0, 0.2f, 2.2f}));
    guide.Focus({.targetKey = "Place:Workbench_Sword", .maxFocusTime = 2});
    Play(2.1f);
    EXPECT_FALSE(Arrow("NavigationArrow") || Arrow("PathArrow"));
    focus.Show(PlaceType::Workbench_Sword, PlaygroundType::None, 1);
    Play(0.1f);
    EXPECT_FALSE(Arrow("NavigationArrow")) << "he has been told already";
    // Both places are the same forge here, so what he has been told is remembered by key and not
    // by object.
    focus.Show(PlaceType::Workbench_Axe, PlaygroundType::None, 1);
    Play(0.1f);
    EXPECT_TRUE(Arrow("NavigationArrow")) << "the way is the same, but he has something new to do there";
    guide.Focus({.targetKey = "Place:Workbench_Axe", .maxFocusTime = 2});
    Play(2.1f);
    // 5 away both arrows are back although the time is over. At 4.2 the path arrow is still there,
    // and at 4 it is gone.
    miner->SetPosition({0, 0, 15});
    Play(0.1f);
    EXPECT_TRUE(Arrow("NavigationArrow") && Arrow("PathArrow"));
    miner->SetPosition({0, 0, 15.8f});
    Play(0.1f);
    EXPECT_TRUE(Arrow("PathArrow"));
    miner->SetPosition({0, 0, 16});
    Play(0.1f);
    EXPECT_TRUE(Arrow("NavigationArrow"));
    EXPECT_FALSE(Arrow("PathArrow")) << "it would lie on what he is to read";
}

TEST_F(GuideFocusManagerTest, AKeyIsTheSameInCapitalsAndAnUnknownOneTakesTheArrowAway) {
    focus.Show(PlaceType::Workbench_Sword, PlaygroundType::None, 0);
    guide.Focus({.targetKey = "place:WORKBENCH_sword"});
    EXPECT_EQ(guide.Target(), forge.Get());
    Play(0.1f);
    ASSERT_TRUE(Arrow("NavigationArrow"));
    guide.Focus({.targetKey = "Nowhere"});
    Play(0.1f);
    EXPECT_FALSE(Arrow("NavigationArrow"));
    // The unknown key only took the target from the guide. The manager still has its request and
    // sets it again.
    focus.Refresh();
    EXPECT_EQ(guide.Target(), forge.Get()) << "which a lesson still needs";
}

TEST_F(GuideFocusManagerTest, TheArrowFollowsItsTargetSoftlyAndGoesWithIt) {
    focus.Show(PlaceType::Workbench_Sword, PlaygroundType::None, 0);
    Play(0.1f);
    forge->SetPosition({1, 0, 20});
    // A move of 1 is followed over several frames, so after three of them the arrow is on its way.
    // The move of 8 below is too far for that, and the arrow is there after one frame.
    Play(0.05f);
    const float x = Arrow("NavigationArrow")->WorldPosition().x;
    EXPECT_TRUE(x > 0.1f && x < 0.9f) << x;
    Play(1);
    EXPECT_NEAR(Arrow("NavigationArrow")->WorldPosition().x, 1, 0.001f);
    forge->SetPosition({9, 0, 20});
    Play(1 / 60.0f);
    EXPECT_EQ(Arrow("NavigationArrow")->WorldPosition().x, 9);
    forge->Destroy();
    Play(0.1f);
    EXPECT_FALSE(Arrow("NavigationArrow") || Arrow("PathArrow"));
}

TEST_F(GuideFocusManagerTest, ARequestSaysWhichArrowsComeHowHighAndForHowLong) {
    guide.SetActor(*miner);
    forge->Add<GuideFocusTargetMarker>().targetKey = "Forge";
    // Its time is 2 s, so it is seen after 1 s and gone after 2.5 s.
    guide.Focus({.targetKey = "Forge", .maxFocusTime = 2, .arrowMode = GuideFocusArrowMode::PathOnly});
    Play(1);
    EXPECT_TRUE(Arrow("PathArrow") && !Arrow("NavigationArrow"));
    Play(1.5f);
    EXPECT_FALSE(Arrow("PathArrow"));
    guide.Focus({.targetKey = "Forge", .arrowMode = GuideFocusArrowMode::NavigationOnly, .navigationArrowOffsetY = 2});
    Play(1);
    ASSERT_TRUE(Arrow("NavigationArrow") && !Arrow("PathArrow"));
    // With an offset of 2 it hangs at 5, one higher than the 4 of the earlier test that asks for
    // no offset.
    EXPECT_EQ(Arrow("NavigationArrow")->WorldPosition().y, 5);
}
