/*
 * Plays guide sequences on a real camera and compares the order of their effects with an expected
 * string. The fixture is itself the game that the sequence manager talks to: its overrides add a
 * word to told, and some also act. A command that a sequence requests comes back through
 * RequestInGameCommand, where a camera focus starts the next flight at once. A test plays one or
 * more commands, lets time pass and then compares told or the field of view.
 */
#include "TestGame.h"
#include "contract/GuidanceCommands.h"
#include "contract/GuidanceEvents.h"
#include "contract/MineCommands.h"
#include "contract/ScreenCommands.h"
#include "guide/InGameSequenceManager.h"
#include "player/CameraFollow.h"

// Writes down what sequences do with the miner and the camera.
class InGameSequenceManagerTest : public TestGame {
protected:
    // The body runs after the member initialisers, so stand and camera exist by now. The first
    // number of the preset is the field of view, the 16 that a later test expects back.
    InGameSequenceManagerTest() {
        camera.SetViewPreset(CameraViewType::TownFollow, {16, 41.25f, -38.5f, 48.5f, 0, 0.1f});
        camera.Initialize(CameraViewType::TownFollow);
        camera.SetTarget(&stand);
    }

    CameraFollow* GetCameraFollow() override { return &camera; }
    float GetCameraFieldOfView() override { return camera.GetCurrentFieldOfView(); }
    PlaygroundType CurrentPlaygroundType() override { return place; }
    void SleepActivePlayable() override { told += "sleep "; }
    void WakeActivePlayable() override { told += "wake "; }
    void SetFollowTarget(SceneObject& target) override { told += "follow " + target.name + " "; }
    void SetFollowPlayer() override { told += "back "; }
    void ShowPlayerMineToolTemporarily(MineToolType) override { told += "show "; }
    void RestorePlayerMineTool() override { told += "restore "; }
    // A null command is harmless, since dynamic_cast turns null into null. The word is written
    // before the focus is played, so "command" stands ahead of whatever the new flight causes.
    void RequestInGameCommand(std::shared_ptr<const InGameCommand> command) override {
        if (command) told += "command ";
        if (const auto* focus = dynamic_cast<const CameraFocusCommand*>(command.get())) sequences.Play(*focus, stand);
        if (const auto* zoom = dynamic_cast<const CameraZoomCommand*>(command.get()))
            camera.SetZoom(zoom->fieldOfView, zoom->delay);
    }
    void SendInGameEvent(const InGameEvent& event) override {
        if (event.IsSame(CameraFocusEvent(CameraFocusEventType::FocusIn))) told += "in ";
        if (event.IsSame(FollowCustomerEvent())) told += "followed ";
        if (event.IsSame(DelayCompleteEvent())) told += "delayed ";
    }
    // Null until a test puts somebody into customer, which is how a follow without anybody to
    // follow is played.
    SceneObject* TryGetSpecialCustomerTransform() override { return customer.Get(); }

    // Gives up after 1200 frames of 1/60 second, which is 20 seconds of game time, so a sequence
    // that hangs fails the expectation instead of blocking the run.
    void PlayToEnd() {
        for (int i = 0; i < 1200 && sequences.IsRunning(); ++i) {
            Frame(1 / 60.0f);
            sequences.Tick();
        }
        EXPECT_FALSE(sequences.IsRunning());
    }
    static NextCommand Something() { return std::make_shared<ContentsUnlockCommand>(); }

    SceneObject& stand = scene.Root().AddChild("Stand", {10, 0, 5});
    CameraFollow& camera = Create<CameraFollow>("MainCamera");
    Ref<SceneObject> customer;
    PlaygroundType place = PlaygroundType::OnGround;
    std::string told;
    // Declared after told and before idle, because members are destroyed in reverse: the
    // subscription goes first, then the manager, and the string they write to outlives both.
    InGameSequenceManager sequences{scene, *this};
    const Subscription idle = sequences.OnIdle.Subscribe([this] { told += "idle "; });
};

// He is put to sleep as soon as the flight begins and wakes after both commands have been
// requested; idle comes last.
TEST_F(InGameSequenceManagerTest, TheMinerWaitsWhileTheCameraIsAway) {
    CameraFocusCommand focus(PlaceType::None, Something());
    focus.onPingCompleteCommand = Something();
    sequences.Play(focus, stand);
    EXPECT_EQ(told, "sleep ");
    PlayToEnd();
    EXPECT_EQ(told, "sleep in command command wake idle ");
}

// The second flight ends the first one; the miner must not move before it is over, and nobody may wait for ever.
TEST_F(InGameSequenceManagerTest, AFlightCanEndInAnotherOne) {
    CameraFocusCommand focus;
    focus.onPingCompleteCommand = std::make_shared<CameraFocusCommand>();
    sequences.Play(focus, stand);
    PlayToEnd();
    // There are two arrivals but one sleep and one wake. A wake between the two would let him walk
    // during the second flight.
    EXPECT_EQ(told, "sleep in command in wake idle ");
}

TEST_F(InGameSequenceManagerTest, AFlightThatFollowsWhenSomebodyHasGoneDoesNotWakeTheMinerBetween) {
    FollowCustomerCommand follow;
    follow.onExitCommand = std::make_shared<CameraFocusCommand>();
    sequences.Play(follow);
    PlayToEnd();
    EXPECT_EQ(told, "sleep followed command in wake idle ");
}

TEST_F(InGameSequenceManagerTest, FollowsACustomerAsSoonAsThereIsOne) {
    FollowCustomerCommand follow;
    follow.followTargetType = FollowTargetType::SpecialCustomer;
    follow.onExitCommand = Something();
    sequences.Play(follow);
    // Runs beside the waiting follow. The delay is over well within the 3 seconds below, while the
    // follow still waits for its customer.
    sequences.Play(DelayCommand(0.5f));  // this does not wake him
    Play(3);
    EXPECT_EQ(told, "sleep delayed ");
    customer = scene.Root().AddChild("Somebody");
    PlayToEnd();
    EXPECT_EQ(told, "sleep delayed follow Somebody back followed command wake idle ");

    // With nobody there the wait has to end by itself within the 20 seconds of PlayToEnd. The
    // event and the exit command still come, but the camera is not sent away, so "follow" and
    // "back" are missing.
    told.clear();
    customer->Destroy();
    sequences.Play(follow);
    PlayToEnd();
    EXPECT_EQ(told, "sleep followed command wake idle ") << "nobody came";
}

TEST_F(InGameSequenceManagerTest, AfterwardsTheCameraSeesAsMuchAsBeforeWhateverElseHasZoomed) {
    FollowCustomerCommand follow;
    follow.useZoom = true;
    follow.fieldOfView = 10;
    follow.followDelaySec = 1;
    follow.maxAcquireWaitSec = 0;
    const std::function<void()> others[] = {[&] { sequences.Play(follow); },
                                            [&] { sequences.Play(CameraFocusCommand(), stand); }};
    for (const auto& play : others) {
        play();
        // Just short of the followDelaySec of 1, so the second follow begins before that delay of
        // the first has run out. If it took the view of that moment for the normal one, the end
        // could be near 10 instead of 16.
        Play(0.9f);
        sequences.Play(follow);
        PlayToEnd();
        Play(1);
        EXPECT_NEAR(visuals.camera.fieldOfView, 16, 0.1f);
    }
}

TEST_F(InGameSequenceManagerTest, AZoomThatOutlastsAJourneyEndsInTheViewOfTheOtherPlace) {
    camera.SetViewPreset(CameraViewType::MineFollow, {19, 41.25f, 0, 52.5f, 0, 0.1f});
    FollowCustomerCommand follow;
    follow.useZoom = true;
    follow.fieldOfView = 10;
    follow.zoomDelay = 1;  // he has arrived by then
    sequences.Play(follow);
    Play(0.5f);
    // The journey happens at 0.5 seconds, before the zoomDelay of 1 has passed. The way back must
    // therefore ask for the view of the place he is in now, 19, and not return to the 16 it began
    // with.
    place = PlaygroundType::UnGround_Bronze;
    camera.SetView(CameraViewType::MineFollow);
    PlayToEnd();
    Play(1);
    EXPECT_NEAR(visuals.camera.fieldOfView, 19, 0.1f);
}

// The tool is shown for 1 second, so at 0.9 it is still out. Neither "sleep" nor "wake" appears:
// he can go on meanwhile.
TEST_F(InGameSequenceManagerTest, ShowsAToolForAWhile) {
    sequences.Play(ShowMineToolTemporarilyCommand(1, MineToolType::Drill));
    Play(0.9f);
    EXPECT_EQ(told, "show ");
    PlayToEnd();
    EXPECT_EQ(told, "show restore idle ");
}
