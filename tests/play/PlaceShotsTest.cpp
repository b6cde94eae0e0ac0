#include "PlayTest.h"
#include "data/ContentsUnlockType.h"
#include "player/CameraFollow.h"
#include "screens/InGameUIPresenter.h"

// The buttons of the HUD that show where something is.
class PlaceShotsTest : public PlayTest {
protected:
    // What the camera sees in the middle of the picture, on the ground.
    Vector3 Seen() const {
        const Placement& lens = game->visuals.camera.placement;
        return lens.at - lens.forward * (lens.at.y / lens.forward.y);
    }
    bool Shows(const std::string& point) { return Shows(World().Town->GetPoint(point)->WorldPosition()); }
    bool Shows(Vector3 place) {
        const bool isSeen = PlayUntil(6, [&] { return (Seen() - place).Length() < 1.5f; });
        return PlayUntil(10, [&] { return !Phase().GetCameraFollow()->IsPingPongPlaying(); }) && isSeen;
    }
    const InGameUIModelDependencies& Buttons() const {
        return game->scene.services.Get<UIService>().Get<InGameUIModel>(UIType::InGameUI)->Game();
    }
};

TEST_F(PlaceShotsTest, TheCameraShowsThePlaceAndComesBackToTheMiner) {
    Buttons().FocusOreStand();
    EXPECT_TRUE(Shows("OreStandFocusPoint"));
    game->bootstrap->userCache.SetPlace(PlaceType::Workbench_Axe, 1);
    Buttons().FocusShop();
    EXPECT_TRUE(Shows("ShopFocusPoint2"));
    game->bootstrap->userCache.SetPlace(PlaceType::Facility_TrainingCenter, 3);
    Buttons().FocusTrainingCenter();
    EXPECT_TRUE(Shows("TrainingFocusPosition3"));

    const Vector3 before = Miner();
    WalkTo(before + Vector3{1, 0, -1}, 2);
    EXPECT_GT((Miner() - before).Length(), 0.5f) << "he can't go on";
}

TEST_F(PlaceShotsTest, WhoDoesNotKnowWhatToDoIsShownWhatTheArrowPointsAt) {
    Phase().ActivateGuideFocus(PlaceType::Workbench_Hammer);
    Buttons().FocusToDoPosition();
    EXPECT_TRUE(Shows(Phase().GetGuideFocusTarget(PlaceType::Workbench_Hammer)->WorldPosition()));
}

TEST_F(PlaceShotsTest, FromAMineItIsShownInTheLightOfTheTown) {
    game->bootstrap->userCache.SetContentsUnlocked(ContentsUnlockType::Mining, true);
    game->bootstrap->userCache.SetContentsUnlocked(ContentsUnlockType::ExitMine, false);
    Quit();
    Start();
    Play(5);
    ASSERT_NE(Phase().CurrentPlaygroundType(), PlaygroundType::OnGround);
    const auto isDark = [&] { return game->visuals.light.fogShare > 0; };
    EXPECT_TRUE(isDark());
    Buttons().FocusShop();
    EXPECT_TRUE(PlayUntil(2, [&] { return !isDark(); }));
    EXPECT_TRUE(Shows("ShopFocusPoint1"));
    EXPECT_TRUE(isDark());
    EXPECT_LT((Seen() - Miner()).Length(), 3);
}
