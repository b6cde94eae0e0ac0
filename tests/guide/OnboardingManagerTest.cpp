#include <gtest/gtest.h>

#include "FakeInGameOrder.h"
#include "data/DesignData.h"
#include "data/UnlockBeacon.h"
#include "guide/OnboardingManager.h"
#include "guide/PlayerConditionContext.h"
#include "ingame/contract/GuidanceEvents.h"
#include "ingame/contract/InGameConditions.h"
#include "ingame/contract/MineCommands.h"
#include "ingame/contract/MineEvents.h"
#include "ingame/contract/MinerEvents.h"
#include "ingame/contract/ScreenCommands.h"
#include "save/UserCacheService.h"

// Plays the in-game phase, as far as the onboarding needs it.
class OnboardingManagerTest : public testing::Test, public FakeInGameOrder {
protected:
    static const DesignData& Design() {
        static const DesignData design("content/journey", [](const std::string& problem) { ADD_FAILURE() << problem; });
        return design;
    }

    void CompleteOnboardingMainStep() override {
        user.SetOnboardingMainStep(user.GetOnboardingMainStep() + 1);
        onboarding.StartMainStep(user.GetOnboardingMainStep());
    }

    void AddStep(OnboardingStepData step) {
        steps.mainSteps.push_back({.step = static_cast<int>(steps.mainSteps.size()) + 1, .data = std::move(step)});
    }
    static OnboardingStepData Await(const InGameEvent& event, int count) {
        return {.requireEvent = event.Copy(), .eventTargetCount = count};
    }
    int Step() const { return user.GetOnboardingMainStep(); }

    UserCacheService user{
        Design(), {{}, [](const std::string& problem) { ADD_FAILURE() << problem; }}, [] { return 0; }};
    PlayerConditionContext player{user, Design()};
    OnboardingStepDataGroupSO steps;
    OnboardingManager onboarding{*this, user, steps, player};
};

TEST_F(OnboardingManagerTest, GoesOnWhenItsEventHasHappenedOftenEnough) {
    AddStep({.type = OnboardingStepType::CommandOnly,
             .commands = {std::make_shared<UnlockMineToolCommand>(MineToolType::Pickaxe)}});
    auto mine = Await(MasterEvent(MasterEventType::MineOrePickUp), 2);
    mine.startCommands = {std::make_shared<ShowNoteMessageCommand>("UI_TEXT_MINE")};
    mine.completeCommands = {std::make_shared<HideNoteMessageCommand>()};
    AddStep(mine);
    AddStep(Await(UnlockBeaconEvent(UnlockBeacon::Workbench), 1));

    onboarding.Start(Step());
    EXPECT_EQ(Step(), 2);
    ASSERT_EQ(commands.size(), 2);
    const auto* note = dynamic_cast<const ShowNoteMessageCommand*>(commands[1].get());
    ASSERT_TRUE(note);
    EXPECT_EQ(note->targetCount, 2);  // the message counts what the step waits for

    onboarding.ReceiveEvent(MasterEvent(MasterEventType::MineOrePickUp));
    onboarding.ReceiveEvent(MasterEvent(MasterEventType::BackpackFull));
    EXPECT_EQ(Step(), 2);
    onboarding.ReceiveEvent(MasterEvent(MasterEventType::MineOrePickUp));
    EXPECT_EQ(Step(), 3);
    EXPECT_EQ(onboarding.GetFocusUnlock(), UnlockBeacon::Workbench);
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
    afterwards.disableInitStep = true;
    AddStep(afterwards);
    user.SetOnboardingMainStep(2);
    onboarding.Start(2);
    EXPECT_EQ(Step(), 1);

    steps.mainSteps[0].data.skipCondition = std::make_shared<PlaceStateCondition>(PlaceType::Workbench, 0);
    onboarding.Start(1);
    EXPECT_EQ(Step(), 2);
}

TEST_F(OnboardingManagerTest, ReadsAllStepsOfTheGame) {
    Fields::Load(steps, "content/journey/assets/Data/OnboardingStepDataGroup.json");
    onboarding.Start(1);
    EXPECT_EQ(Step(), 2);  // the first gives the miner his tool and opens the mine
    onboarding.ReceiveEvent(MasterEvent(MasterEventType::MoveStart));
    EXPECT_EQ(onboarding.GetFocusUnlock(), UnlockBeacon::CraftStandSword);
}
