#include "Spectator.h"
#include "beacons/GoldBeacon.h"
#include "contract/CameraCommands.h"
#include "contract/TownCommands.h"
#include "data/names/ContentsUnlockType.h"
#include "screens/InGameUIPresenter.h"

// The camera leaves the miner to show something: because the player has pressed a button of the HUD, or the game wants
// it.
class PlaceShotsTest : public Spectator {
protected:
    using Spectator::Shows;
    bool Shows(const std::string& point) { return Shows(World().Town->GetPoint(point)->WorldPosition()); }
    // The next start is there, because he has not learnt all about it yet.
    void StartInMine() {
        User().SetContentsUnlocked(ContentsUnlockType::Mining, true);
        User().SetContentsUnlocked(ContentsUnlockType::ExitMine, false);
        Quit();
        Start();
        ASSERT_TRUE(IsIn(PlaygroundType::UnGround_Bronze));
    }
    bool IsDark() const { return game->visuals.light.fogShare > 0; }
    const InGameUIModelDependencies& Buttons() const {
        return game->scene.services.Get<UIService>().Get<InGameUIModel>(UIType::InGameUI)->Game();
    }
};

TEST_F(PlaceShotsTest, TheCameraShowsThePlaceAndComesBackToTheMiner) {
    Buttons().FocusOreStand();
    EXPECT_TRUE(Shows("OreStandFocusPoint"));
    User().SetPlace(PlaceType::Workbench_Axe, 1);
    Buttons().FocusShop();
    EXPECT_TRUE(Shows("ShopFocusPoint2"));
    User().SetPlace(PlaceType::Facility_TrainingCenter, 3);
    Buttons().FocusTrainingCenter();
    EXPECT_TRUE(Shows("TrainingFocusPosition3"));

    EXPECT_TRUE(CanWalk());
}

TEST_F(PlaceShotsTest, WhoDoesNotKnowWhatToDoIsShownWhatTheArrowPointsAt) {
    Phase().ActivateGuideFocus(PlaceType::Workbench_Hammer);
    Buttons().FocusToDoPosition();
    EXPECT_TRUE(Shows(Phase().GetGuideFocusTarget(PlaceType::Workbench_Hammer)->WorldPosition()));
}

TEST_F(PlaceShotsTest, FromAMineItIsShownInTheLightOfTheTown) {
    StartInMine();
    Play(5);
    EXPECT_TRUE(IsDark());
    Buttons().FocusShop();
    EXPECT_TRUE(PlayUntil(2, [&] { return !IsDark(); }));
    EXPECT_TRUE(Shows("ShopFocusPoint1"));
    EXPECT_TRUE(IsDark());
    EXPECT_LT((LooksAt() - Miner()).Length(), 3);
}

TEST_F(PlaceShotsTest, FromAMineTheCameraCutsToTheGoldInTheTown) {
    StartInMine();
    Phase().RequestInGameCommand(std::make_shared<BuildCashCounterCommand>());
    Play(5);
    Phase().FocusNearestActiveGoldBeacon();
    EXPECT_TRUE(PlayUntil(2, [&] { return !IsDark(); })) << "it flies there";
    EXPECT_TRUE(Shows(World().GetGoldBeacon(SaleType::CashCounter)->Object().WorldPosition()));
}

TEST_F(PlaceShotsTest, WhatInterruptsALookOutOfAMineLeavesNoCurtainAndNoLightOfTheTown) {
    StartInMine();
    Play(5);
    Buttons().FocusShop();
    ASSERT_TRUE(PlayUntil(2, [&] { return !IsDark(); }));
    ASSERT_TRUE(PlayUntil(5, [&] { return game->bootstrap->fade.Alpha() == 0; }));
    ASSERT_TRUE(PlayUntil(5, [&] { return game->bootstrap->fade.Alpha() == 1; }));
    Phase().FocusMineMiningTarget();
    Play(2);
    EXPECT_TRUE(IsDark());
    EXPECT_EQ(game->bootstrap->fade.Alpha(), 0);
    Play(5);
    EXPECT_TRUE(CanWalk());
}

TEST_F(PlaceShotsTest, WhoIsShownSomethingStandsStillAndThenGoesOn) {
    const Vector3 far = Miner() + Vector3{0, 0, -12};
    Vector3 from;
    int step = 0;
    WalkTo(far, 12, [&] {
        const bool isShown = game->bootstrap->ui.IsOpen(UIType::TouchBlockerUI);
        if (++step == 30) Buttons().FocusShop();
        if (step == 32) from = Miner();
        if (step > 32 && isShown) EXPECT_LT((Miner() - from).Length(), 0.01f);
        return step > 32 && !isShown && (Miner() - from).Length() > 1;
    });
    EXPECT_GT((Miner() - from).Length(), 1);
}

// With one thumb he steers into the cave, with the other he presses the button.
TEST_F(PlaceShotsTest, WhoLooksAroundWhileHeGoesIntoAMineCanGoOnThere) {
    const TeleportCave& cave = World().Town->GetTeleport(MineType::Bronze);
    WalkTo(cave.Out().WorldPosition());
    const Vector3 mouth = cave.Beacon().Object().WorldPosition();
    WalkTo(mouth, 10, [&] { return (Miner() - mouth).Length() < 1.2f; });
    bool pressed = false;
    WalkTo(mouth, 10, [&] {
        if (!std::exchange(pressed, true)) Buttons().FocusOreStand();
        return !IsIn(PlaygroundType::OnGround);
    });
    Play(10);
    EXPECT_TRUE(IsIn(PlaygroundType::UnGround_Bronze));
    EXPECT_TRUE(CanWalk());
}

TEST_F(PlaceShotsTest, WhoIsShownSomethingAtTheStartWaitsUntilTheCameraIsBack) {
    StartInMine();
    Phase().FocusMineMiningTarget();
    const CameraFollow& camera = *Phase().GetCameraFollow();
    const auto canTouch = [&] { return !game->bootstrap->ui.IsOpen(UIType::TouchBlockerUI); };
    ASSERT_TRUE(PlayUntil(10, canTouch));
    EXPECT_FALSE(camera.IsPingPongPlaying());
}

// One place that does not exist spoils the tour; the others are shown, and then the miner can go on.
TEST_F(PlaceShotsTest, ATourShowsAllItsPlacesOrNone) {
    const auto tour = std::make_shared<CameraMultiFocusCommand>();
    tour->targets.resize(2);
    tour->targets[0].placeType = PlaceType::OreStand_Bronze;
    Phase().RequestInGameCommand(tour);
    EXPECT_FALSE(Phase().GetCameraFollow()->IsPingPongPlaying());

    const auto whole = std::make_shared<CameraMultiFocusCommand>(*tour);
    whole->targets[1].placeType = PlaceType::Entrance_Silver;
    Phase().RequestInGameCommand(whole);
    EXPECT_TRUE(Phase().GetCameraFollow()->IsPingPongPlaying());
    EXPECT_TRUE(PlayUntil(20, [&] { return !Phase().IsSequenceRunning(); }));
    EXPECT_TRUE(CanWalk());
}
