#include "Belongings.h"
#include "Newcomer.h"
#include "Spectator.h"
#include "devtools/DeveloperTools.h"
#include "save/UserCacheService.h"
#include "save/UserDataRuntime.h"

static constexpr int lastStep = 36;

// Players who are put into some other step of the onboarding, from wherever they are. JUMPS=all tries every step.
class OnboardingJumpTest : public Newcomer, public testing::WithParamInterface<int> {
protected:
    void JumpTo(int step) {
        DeveloperTools::JumpTo(Phase().Access(), step);
        Play(3);  // until the tutorial's hand points where it wants to
    }

    // Where he stands may change, but not what he has.
    Belongings Goods() const {
        Belongings goods = BelongingsIn(*game);
        std::erase_if(goods, [](const auto& one) {
            return !one.first.starts_with("ore ") && !one.first.starts_with("gold") &&
                   one.first.find(" of ") == std::string::npos;
        });
        return goods;
    }

    bool Finishes(int step) {
        const auto isDone = [&] { return User().GetOnboardingMainStep() > step; };
        for (const float end = MinutesPlayed() + 15; !isDone() && MinutesPlayed() < end && !HasFailure();) PlayOn();
        return isDone();
    }
};

TEST_P(OnboardingJumpTest, TheNextStepCanBeFinishedFromTheTownAndFromAMine) {
    JumpTo(GetParam());
    ASSERT_TRUE(Finishes(GetParam())) << Situation();

    Phase().ChangePlayGround(PlaygroundType::UnGround_Bronze, World().Town->GetTeleport(MineType::Bronze).Beacon());
    Play(6);
    ASSERT_TRUE(IsIn(PlaygroundType::UnGround_Bronze));
    CheatActions(Phase().Access()).Execute({.action = CheatAction::BreakCurrentMineRocks});
    WalkTo(World().GetMineLayout(MineType::Bronze)->GetRoom(1)->Object().WorldPosition());
    const Belongings before = Goods();
    const int other = lastStep + 1 - GetParam();  // forwards or back
    JumpTo(other);
    ExpectSame(before, Goods(), " after the jump");
    EXPECT_TRUE(Finishes(other)) << Situation();
}

static std::vector<int> Steps() {
    std::vector<int> steps;
    for (int step = 1; step <= lastStep; ++step) steps.push_back(step);
    return std::getenv("JUMPS") ? steps : std::vector{3, 31};
}
INSTANTIATE_TEST_SUITE_P(To, OnboardingJumpTest, testing::ValuesIn(Steps()));

TEST_F(PlayTest, AJumpOverTheFirstStepsTakesTheirHandsAway) {
    const UIService& ui = game->bootstrap->ui;
    ASSERT_TRUE(PlayUntil(5, [&] { return ui.IsOpen(UIType::GuideJoystickUI); }));
    DeveloperTools::JumpTo(Phase().Access(), 31);
    Play(1);
    EXPECT_FALSE(ui.IsOpen(UIType::GuideJoystickUI));
}

TEST_F(PlayTest, AJumpInTheOnboardingThatFailsHalfwayLeavesEverythingAsItWas) {
    DeveloperAccess access = Phase().Access();
    const UserDataRuntime before = User().Data();
    EXPECT_THROW(DeveloperTools::JumpTo(access, 0), std::runtime_error);
    EXPECT_THROW(DeveloperTools::JumpTo(access, 1000), std::runtime_error);

    int entered = 0;
    access.enterWorld = [&, enter = access.enterWorld] {
        enter();
        if (++entered == 1) throw std::runtime_error("the roof falls in");
    };
    EXPECT_THROW(DeveloperTools::JumpTo(access, 31), std::runtime_error);
    EXPECT_EQ(entered, 2);
    EXPECT_EQ(User().Data().onboardingMainStep, before.onboardingMainStep);
    EXPECT_EQ(User().Data().places, before.places);
    EXPECT_EQ(User().Data().contentsUnlock, before.contentsUnlock);
    Play(1);
}

TEST_F(Spectator, AfterAJumpOneHandPointsAndNotSeveral) {
    const UIService& ui = game->bootstrap->ui;
    DeveloperTools::JumpTo(Phase().Access(), 36);
    ASSERT_TRUE(PlayUntil(5, [&] { return ui.IsOpen(UIType::TutorialGuideUI); }));
    Play(1);
    EXPECT_EQ(Fingered(), "");
    Request<UICommand>(UICommandType::CloseTutorialGuide);
    Play(1);
    EXPECT_EQ(Fingered(), "GuideQuest");
}
