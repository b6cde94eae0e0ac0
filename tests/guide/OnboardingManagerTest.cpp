/*
 * Drives the onboarding through main steps and a side track called Cart, with the fixture as the
 * game around it. Tests fill steps and cart, call Start and feed events in; when a step is done
 * the manager asks the fixture to complete it, which moves the progress in user and starts the
 * next step from there. Commands are collected by FakeInGameOrder, and a camera focus counts as a
 * running scene until EndScene. Progress lives in user, so a second Start on the same fixture
 * plays a restarted game.
 */
#include <gtest/gtest.h>

#include "FakeInGameOrder.h"
#include "contract/CameraCommands.h"
#include "contract/GuidanceEvents.h"
#include "contract/InGameConditions.h"
#include "contract/MineCommands.h"
#include "contract/MineEvents.h"
#include "contract/MinerEvents.h"
#include "contract/ScreenCommands.h"
#include "data/DesignData.h"
#include "data/names/UnlockBeacon.h"
#include "guide/OnboardingManager.h"
#include "guide/PlayerConditionContext.h"
#include "reports/AnalyticsService.h"
#include "save/SaveSetup.h"
#include "save/UserCacheService.h"

// Plays the in-game phase, as far as the onboarding needs it.
class OnboardingManagerTest : public testing::Test, public FakeInGameOrder {
protected:
    // The popup that is closed says so at once.
    void RequestInGameCommand(std::shared_ptr<const InGameCommand> command) override {
        // Recorded first, so commands keeps the order of the requests even when the answer below
        // sets off more of them. That answer reaches the manager while it is still inside this
        // request.
        FakeInGameOrder::RequestInGameCommand(command);
        if (const auto* ui = dynamic_cast<const UICommand*>(command.get());
            ui && ui->type == UICommandType::CloseWeaponUpgrade)
            onboarding.ReceiveEvent(UIEvent(UIEventType::CloseWeaponUpgrade));
        if (dynamic_cast<const CameraFocusCommand*>(command.get())) isSceneOn = true;
    }

    // Read once and shared by the tests of this class, since loading the tables anew for each
    // would be slow work for the same result. A problem in them fails the test that happens to
    // load them.
    static const DesignData& Design() {
        static const DesignData design("content/journey", [](const std::string& problem) { ADD_FAILURE() << problem; });
        return design;
    }

    // The progress must be written before StartMainStep, which begins the step that user names. A
    // step that ends by itself calls back into this method, so several steps may pass in one call.
    void CompleteOnboardingMainStep() override {
        user.SetOnboardingMainStep(user.GetOnboardingMainStep() + 1);
        onboarding.StartMainStep();
    }
    // The new progress is stored even when no such step exists, and then the track is closed. A
    // track with one step thus ends with progress 2, which is what the tests read from SubStep.
    void CompleteOnboardingSubStep(const std::string& key) override {
        const int next = user.GetOnboardingSubStepProgress(key) + 1;
        user.SetOnboardingSubStepProgress(key, next);
        if (onboarding.HasSubStep(key, next)) return onboarding.StartSubStep(key);
        user.CompleteOnboardingSubStep(key);
    }

    // A scene that the game plays.
    bool IsSequenceRunning() override { return isSceneOn; }
    Subscription OnSequenceIdle(std::function<void()> handler) override { return sceneEnded.Subscribe(handler); }
    // The flag is cleared before the handlers are told, because one that asks IsSequenceRunning
    // must hear that the scene is over.
    void EndScene() {
        isSceneOn = false;
        sceneEnded.Raise();
    }

    // Steps are numbered from 1 in the order in which they are added, so Step() is one more than
    // the index in mainSteps.
    void AddStep(OnboardingStepData step) {
        steps.mainSteps.push_back({.step = static_cast<int>(steps.mainSteps.size()) + 1, .data = std::move(step)});
    }
    // The step keeps a copy of the event, because the argument is usually a temporary that is gone
    // after the call.
    static OnboardingStepData Await(const InGameEvent& event, int count) {
        return {.requireEvent = event.Copy(), .eventTargetCount = count};
    }
    int Step() const { return user.GetOnboardingMainStep(); }
    int SubStep() const { return user.GetOnboardingSubStepProgress("Cart"); }

    UserCacheService user{
        Design(), {{}, [](const std::string& problem) { ADD_FAILURE() << problem; }}, [] { return 0; }};
    PlayerConditionContext player{user, Design()};
    OnboardingStepDataGroupSO steps;
    OnboardingSubStepDataSO cart{.subStepKey = "Cart"};
    Scene scene;
    SmallFiles files{scene.log};
    AnalyticsManager manager{scene, files};  // which nobody makes ready
    AnalyticsService reports{manager};
    // Built before a test has filled steps or cart, so their contents have to be looked up later,
    // at Start. The fields it is given stand above it and are destroyed after it.
    OnboardingManager onboarding{*this, user, reports, steps, {&cart}, player};
    bool isSceneOn = false;
    Event<> sceneEnded;
};

// The first step consists of a command and ends by itself, so Start already arrives at the second.
// The two commands by then are the tool and the note.
TEST_F(OnboardingManagerTest, GoesOnWhenItsEventHasHappenedOftenEnough) {
    AddStep({.type = OnboardingStepType::CommandOnly,
             .commands = {std::make_shared<UnlockMineToolCommand>(MineToolType::Pickaxe)}});
    auto mine = Await(MasterEvent(MasterEventType::MineOrePickUp), 2);
    mine.startCommands = {std::make_shared<ShowNoteMessageCommand>("UI_TEXT_MINE")};
    mine.completeCommands = {std::make_shared<HideNoteMessageCommand>()};
    AddStep(mine);
    AddStep(Await(UnlockBeaconEvent(UnlockBeacon::Workbench), 1));

    onboarding.Start();
    EXPECT_EQ(Step(), 2);
    ASSERT_EQ(commands.size(), 2);
    const auto* note = dynamic_cast<const ShowNoteMessageCommand*>(commands[1].get());
    ASSERT_TRUE(note);
    EXPECT_EQ(note->targetCount, 2);  // the message counts what the step waits for

    onboarding.ReceiveEvent(MasterEvent(MasterEventType::MineOrePickUp));
    // A different kind of master event leaves the count at 1 of 2.
    onboarding.ReceiveEvent(MasterEvent(MasterEventType::BackpackFull));
    EXPECT_EQ(Step(), 2);
    onboarding.ReceiveEvent(MasterEvent(MasterEventType::MineOrePickUp));
    EXPECT_EQ(Step(), 3);
    // No focus is authored for this step; it follows from the beacon event that the step waits
    // for.
    EXPECT_EQ(onboarding.GetFocusUnlock(), UnlockBeacon::Workbench);
    // The command to hide was made without a key. The step fills in the key of the message it had
    // shown, so that the right note disappears.
    const auto* hide = dynamic_cast<const HideNoteMessageCommand*>(commands.back().get());
    ASSERT_TRUE(hide);
    EXPECT_EQ(hide->messageKey, "UI_TEXT_MINE");

    onboarding.ReceiveEvent(UnlockBeaconEvent(UnlockBeacon::Workbench));
    onboarding.ReceiveEvent(UnlockBeaconEvent(UnlockBeacon::Workbench));  // nobody waits for this one
    EXPECT_EQ(Step(), 4);
}

TEST_F(OnboardingManagerTest, SkipsWhatIsDoneAndResumesWhereItMay) {
    AddStep(Await(MasterEvent(), 1));
    auto afterwards = Await(MasterEvent(), 1);
    // A game cannot resume at a step marked like this. The saved progress is 2, so Start goes back
    // to step 1.
    afterwards.disableInitStep = true;
    AddStep(afterwards);
    user.SetOnboardingMainStep(2);
    onboarding.Start();
    EXPECT_EQ(Step(), 1);

    // A new player's workbench is at state 0, so the condition holds at once. Step 1 is skipped,
    // and step 2 is reached by going on from there, which the mark does not forbid.
    steps.mainSteps[0].data.skipCondition = std::make_shared<PlaceStateCondition>(PlaceType::Workbench, 0);
    onboarding.Start();
    EXPECT_EQ(Step(), 2);
}

// The count is saved apart from the step, so a game can end between the last event and the change
// of step. With 2 of 3 the step goes on waiting; with 3 of 3 Start completes it without another
// event.
TEST_F(OnboardingManagerTest, AStepThatHadCountedAllWhenTheGameEndedIsDone) {
    AddStep(Await(MasterEvent(), 3));
    AddStep(Await(MasterEvent(), 1));
    user.SetOnboardingMainStepProgressCount(2);
    onboarding.Start();
    EXPECT_EQ(Step(), 1);
    user.SetOnboardingMainStepProgressCount(3);
    onboarding.Start();
    EXPECT_EQ(Step(), 2);
}

TEST_F(OnboardingManagerTest, TracksWaitForTheirOwnMomentBesideTheMainSteps) {
    AddStep(Await(MasterEvent(MasterEventType::MoveStart), 1));
    // The disabled entry shares number 2 with the one after it and must not be taken in its place.
    // The last entry waits for no authored event; a finished delay ends it.
    cart.steps = {{.step = 1, .data = Await(MasterEvent(MasterEventType::BackpackFull), 2)},
                  {.step = 2, .isDisabled = true},
                  {.step = 2, .data = {.type = OnboardingStepType::DelayOnly}}};
    onboarding.Start();
    onboarding.ReceiveEvent(MasterEvent(MasterEventType::BackpackFull));
    // One full backpack was counted before this and one comes after it. The track moves on only if
    // the first was kept across the restart.
    onboarding.Start();  // the game was started anew
    EXPECT_EQ(SubStep(), 1);
    onboarding.ReceiveEvent(MasterEvent(MasterEventType::BackpackFull));
    EXPECT_EQ(SubStep(), 2);
    EXPECT_EQ(Step(), 1);
    onboarding.ReceiveEvent(DelayCompleteEvent());
    // After step 2 the fixture finds no step 3 and closes the track. The Start that follows must
    // not open it again.
    EXPECT_TRUE(user.GetActiveOnboardingSubSteps().empty());
    onboarding.Start();
    EXPECT_TRUE(user.GetActiveOnboardingSubSteps().empty()) << "It is taught once.";
}

// The close command is answered with its event inside Start, while the first main step is being
// carried out. The track has to be listening by then, or it would miss the event and stay at 1.
TEST_F(OnboardingManagerTest, WhatTheMainStepCausesAtTheStartCountsForTheTracksToo) {
    AddStep({.type = OnboardingStepType::CommandOnly,
             .commands = {std::make_shared<UICommand>(UICommandType::CloseWeaponUpgrade)}});
    cart.steps = {{.step = 1, .data = Await(UIEvent(UIEventType::CloseWeaponUpgrade), 1)}};
    onboarding.Start();
    EXPECT_EQ(SubStep(), 2);
}

TEST_F(OnboardingManagerTest, NothingBeginsOrEndsWhileASceneIsPlayed) {
    AddStep(Await(MasterEvent(MasterEventType::MoveStart), 1));
    // Its sound command shows whether the step has begun: exactly one command by the end means
    // that it started once.
    AddStep({.startCommands = {std::make_shared<PlaySoundEffectCommand>()}});
    cart.steps = {{.step = 1, .data = Await(MasterEvent(MasterEventType::MoveStart), 1)}};
    onboarding.Start();

    isSceneOn = true;
    onboarding.ReceiveEvent(MasterEvent(MasterEventType::MoveStart));
    // Both waits are already met by the first event. This second one must be neither lost into an
    // error nor counted towards a further step, so after the scene both numbers have grown by 1.
    onboarding.ReceiveEvent(MasterEvent(MasterEventType::MoveStart));
    EXPECT_EQ(Step(), 1);
    EXPECT_EQ(SubStep(), 1);
    EndScene();
    EXPECT_EQ(Step(), 2);
    EXPECT_EQ(SubStep(), 2);
    EXPECT_EQ(commands.size(), 1);
}

// What a step does at its end may look like what it waited for.
TEST_F(OnboardingManagerTest, AStepEndsOnce) {
    auto closing = Await(UIEvent(UIEventType::CloseWeaponUpgrade), 1);
    closing.completeCommands = {std::make_shared<UICommand>(UICommandType::CloseWeaponUpgrade)};
    AddStep(closing);
    AddStep(Await(MasterEvent(), 1));
    AddStep(Await(MasterEvent(), 1));
    onboarding.Start();
    isSceneOn = true;
    onboarding.ReceiveEvent(UIEvent(UIEventType::CloseWeaponUpgrade));
    EndScene();
    EXPECT_EQ(Step(), 2);
}

// The news was open when the game ended. Another scene may begin with the next start, and a step may open it again.
TEST_F(OnboardingManagerTest, NobodyWaitsForNewsThatARestartHasCutOff) {
    // The focus command turns the scene on during Start, and because this step stays current, the
    // second Start does the same.
    AddStep({.startCommands = {std::make_shared<CameraFocusCommand>(PlaceType::Workbench)}});
    // Neither step opens a popup itself. After a restart the first would wait for a confirmation
    // that cannot come, so it is let go when the scene ends. The second was not current at the
    // start and keeps waiting.
    cart.steps = {{.step = 1, .data = Await(UIEvent(UIEventType::ConfirmPopup), 1)},
                  {.step = 2, .data = Await(UIEvent(UIEventType::ConfirmPopup), 1)}};
    onboarding.Start();
    EXPECT_EQ(SubStep(), 1);
    EndScene();
    EXPECT_EQ(SubStep(), 2) << "and the next news is still to come";

    // Now the current step opens the popup by its own command, so there is something to confirm
    // after the restart, and the wait stands until ConfirmPopup arrives.
    cart.steps[1].data.startCommands = {std::make_shared<UICommand>(UICommandType::OpenContentsUnlockPopup)};
    onboarding.Start();
    EndScene();
    EXPECT_EQ(SubStep(), 2) << "he is reading it";
    onboarding.ReceiveEvent(UIEvent(UIEventType::ConfirmPopup));
    EXPECT_EQ(SubStep(), 3);
}

// Plays the start of the authored onboarding. The first step ends by itself, the second ends when
// he moves, and the step reached then points to the sword stand.
TEST_F(OnboardingManagerTest, ReadsAllStepsOfTheGame) {
    Fields::Load(steps, "content/journey/assets/Data/OnboardingStepDataGroup.json");
    onboarding.Start();
    EXPECT_EQ(Step(), 2);  // the first gives the miner his tool and opens the mine
    onboarding.ReceiveEvent(MasterEvent(MasterEventType::MoveStart));
    EXPECT_EQ(onboarding.GetFocusUnlock(), UnlockBeacon::CraftStandSword);
}
