#include "Spectator.h"
#include "guide/GuideFocusRuntimeController.h"
#include "mine/TeleportCave.h"
#include "screens/PlayerUpgradeSlotUI.h"

// A newcomer who goes where the arrow points, and nowhere else. Only rocks he has to find by himself.
class GuideFocusTest : public Spectator {
protected:
    SceneObject& Guide() const {
        return *game->bootstrap->resources.Get<SceneObject>("CommonAlone/GuideFocusObject.prefab");
    }
    bool Shows(const char* arrow) const { return Guide().FindChild(arrow)->IsActive(); }
    Vector3 Arrow() const {
        return Guide().FindChild(Shows("NavigationArrow") ? "NavigationArrow" : "PathArrow")->WorldPosition();
    }
    int Step() const { return game->bootstrap->userCache.GetOnboardingMainStep(); }

    // Far or near, the arrow hops above what is to be done now.
    testing::AssertionResult PointsAt(const SceneObject* target) {
        if (!target) return testing::AssertionFailure() << "there is no such thing";
        if (!Shows("NavigationArrow")) return testing::AssertionFailure() << "no arrow in step " << Step();
        const Vector3 away = Arrow() - target->WorldPosition();
        if (Vector2{away.x, away.z}.Length() < 0.3f) return testing::AssertionSuccess();
        return testing::AssertionFailure() << "in step " << Step() << " it is away by " << away.x << " " << away.z;
    }

    bool FollowTheArrowUntil(int step) {
        for (int i = 0; i < 4 && Step() < step; ++i) {
            if (!PlayUntil(15, [&] { return Step() >= step || Shows("NavigationArrow") || Shows("PathArrow"); }))
                return false;
            const Vector3 place = Arrow();
            GoTo(place);
            PlayUntil(12, [&] { return Step() >= step || (Arrow() - place).Length() > 1; });
        }
        return Step() >= step;
    }
};

TEST_F(GuideFocusTest, WhoFollowsTheArrowForgesAndSellsHisFirstSword) {
    WalkTo(Miner() + Vector3{0, 0, -4}, 5, [&] { return Step() == 3; });
    Play(1);
    ASSERT_EQ(Step(), 3);
    EXPECT_TRUE(PointsAt(Phase().GetGuideFocusTarget(UnlockBeacon::CraftStandSword)));
    ASSERT_TRUE(FollowTheArrowUntil(5));

    Quit();
    Start();
    Play(1);
    const TeleportCave& cave = World().Town->GetTeleport(MineType::Bronze);
    EXPECT_TRUE(PointsAt(Phase().GetGuideFocusTarget(PlaceType::Entrance_Bronze)));
    WalkTo(cave.Out().WorldPosition());
    WalkTo(cave.Beacon().Object().WorldPosition(), 10, [&] { return Step() == 6; });
    ASSERT_TRUE(PlayUntil(10, [&] { return Step() == 6; }));
    Play(3);
    EXPECT_FALSE(Shows("NavigationArrow")) << "the way to the mine is no help in the mine";

    const MineLayout& mine = *World().GetMineLayout(MineType::Bronze);
    for (int i = 0; i < 8 && Step() < 8; ++i) {
        WalkTo(mine.GetRoom(1)->TryGetNearestMineableRock(Miner())->WorldPosition(), 4);
        Play(4);
    }
    ASSERT_EQ(Step(), 8);
    Play(1);
    EXPECT_TRUE(PointsAt(&mine.GetTeleportExit(1)->Beacon().Object()));
    WalkTo(Arrow(), 10, [&] { return Step() > 8; });
    ASSERT_TRUE(PlayUntil(10, [&] { return Step() > 8; }));
    Play(1);  // he is shown where the ore goes
    PlayUntil(10, [&] { return World().Player->CanInteract(); });
    EXPECT_TRUE(PointsAt(Phase().GetGuideFocusTarget(PlaceType::OreStand_Bronze))) << "his hands are empty";
    for (int step = 10; step <= 19; ++step) ASSERT_TRUE(FollowTheArrowUntil(step)) << "stuck in step " << Step();
}

TEST_F(GuideFocusTest, TheTutorialsHandTapsTheButtonOfARow) {
    const std::tuple<UICommandType, UICommandType, std::string> menus[] = {
        {UICommandType::OpenPlayerUpgrade, UICommandType::FocusPlayerUpgradeButton, "MoveSpeed"},
        {UICommandType::OpenWeaponUpgrade, UICommandType::FocusWeaponUpgradeButton, "Sword"}};
    for (const auto& [open, focus, row] : menus) {
        Request<UICommand>(open);
        Play(1);
        Request<UICommand>(focus, 1);
        Play(1);
        const auto place = [&](const SceneObject& object) { return game->ui.ScreenPlaceOf(object.Need<Widget>()); };
        const SceneObject& guide = game->bootstrap->ui.Get<UIPresenterBase>(UIType::TutorialGuideUI)->Object();
        const Vector2 hand = place(*guide.FindChild("TutorialHand")).Center();
        EXPECT_TRUE(std::ranges::any_of(game->ui.Root().FindInChildren<GuideFocusUiTargetMarker>(), [&](auto* button) {
            return button->Object().IsActive() && button->targetKey == row && place(button->Object()).Contains(hand);
        })) << row;
        Request<UICommand>(UICommandType::CloseTutorialGuide);
        game->bootstrap->ui.CloseAllPopups();
        Play(1);
    }
}

TEST_F(GuideFocusTest, ALessonCanOpenAMenuInWhichALockBreaks) {
    Request<UICommand>(UICommandType::OpenPlayerUpgrade, 1);
    Play(0.1f);
    const auto isLocked = [&](std::size_t row) {
        return game->ui.Root().FindInChildren<PlayerUpgradeSlotUI>().at(row)->Object().FindChild("lock")->IsActive();
    };
    EXPECT_TRUE(!isLocked(0) && isLocked(1));
    Play(1.2f);
    EXPECT_FALSE(isLocked(1));
}

// However a quest opens it, and also if the player does it himself later.
TEST_F(GuideFocusTest, AFingerHangsAtTheRowToBuyInEveryMenu) {
    auto& guide = *Guide().Find<GuideFocusRuntimeController>();
    const std::pair<std::string, std::function<void()>> menus[] = {
        {"BackpackCapacity", [&] { Request<UICommand>(UICommandType::OpenPlayerUpgrade); }},
        {"Worker_Repairer_01", [&] { Request<UICommand>(UICommandType::OpenWorkerUpgrade); }},
        {"Axe", [&] { Request<UICommand>(UICommandType::OpenWeaponUpgrade); }},
        {"PickaxeDiggingSpeed", [&] { Phase().OpenWorkbenchUI(MineToolType::Pickaxe); }},
        {"ExplodeDamage", [&] { Phase().OpenDynamiteUpgradeUI(); }},
        {"TrainingDummy_01", [&] { Phase().OpenFacilityUpgradeUI(PlaceType::TrainingDummy_01); }}};
    for (const auto& [row, open] : menus) {
        guide.Focus({.targetKey = row});
        Play(1);
        EXPECT_EQ(Fingered(), "") << row;
        open();
        Play(1);
        EXPECT_EQ(Fingered(), row);
        game->bootstrap->ui.CloseAllPopups();
        Play(1);
    }
    guide.Focus({.targetKey = "GuideQuest"});
    Play(1);
    EXPECT_EQ(Fingered(), "") << "there are no quests yet";
}
