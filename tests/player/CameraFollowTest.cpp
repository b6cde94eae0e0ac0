#include <nlohmann/json.hpp>

#include "TestGame.h"
#include "player/CameraFollow.h"
#include "player/PlayerMoveInputReader.h"

class CameraFollowTest : public TestGame {
protected:
    CameraFollowTest() {
        camera.SetViewPreset(CameraViewType::TownFollow, town);
        camera.SetViewPreset(CameraViewType::MineFollow, mine);
        camera.Initialize(CameraViewType::TownFollow);
        camera.SetTarget(&miner);
        camera.SnapToTarget();
    }

    // The point on the ground that the middle of the picture shows.
    Vector3 Seen() const {
        const Placement& eye = visuals.camera.placement;
        return eye.at - eye.forward * (eye.at.y / eye.forward.y);
    }
    void ExpectSeen(Vector3 place) { EXPECT_LT((Seen() - place).Length(), 0.05f) << Seen().x << " " << Seen().z; }
    float FieldOfView() const { return visuals.camera.fieldOfView; }

    const CameraViewPreset town = {16, 41.25f, -38.5f, 48.5f, 0, 0.1f};
    const CameraViewPreset mine = {19, 41.25f, 0, 52.5f, 0, 0.1f};
    SceneObject& miner = scene.Root().AddChild("Miner");
    SceneObject& stand = scene.Root().AddChild("Stand", {10, 0, 5});
    CameraFollow& camera = Create<CameraFollow>("MainCamera");
    std::string told;
};

TEST_F(CameraFollowTest, LooksAtTheMinerFromItsSideAndHeight) {
    ExpectSeen({0, 0, 0});
    const Vector3 eye = visuals.camera.placement.at;
    EXPECT_NEAR(eye.Length(), 41.25f, 0.01f);
    EXPECT_NEAR(eye.y, 41.25f * std::sin(Radians(48.5f)), 0.01f);
    EXPECT_GT(eye.x, 0);
    EXPECT_LT(eye.z, 0);
}

// 10% of the way in 1/60 s is 10% of the way in two frames of 1/120 s.
TEST_F(CameraFollowTest, FollowsAtTheSamePaceWhateverTheFrameRate) {
    miner.SetPosition({10, 0, 0});
    Frame(1 / 60.0f);
    ExpectSeen({1, 0, 0});
    camera.SnapToTarget();
    miner.SetPosition({20, 0, 0});
    Frame(1 / 120.0f);
    Frame(1 / 120.0f);
    ExpectSeen({11, 0, 0});
    camera.SetZoom(26, 0);
    Frame(1 / 60.0f);
    EXPECT_NEAR(FieldOfView(), 20, 0.01f);
}

TEST_F(CameraFollowTest, AMoreThanInstantZoomIsInstant) {
    camera.SetZoomSmoothSpeed(15);
    camera.SetZoom(26, 0);
    Play(0.1f);
    EXPECT_EQ(FieldOfView(), 26);
}

TEST_F(CameraFollowTest, ChangesItsViewAtOnceAndKeepsToItsBounds) {
    camera.SetView(CameraViewType::MineFollow);
    EXPECT_EQ(FieldOfView(), 19);
    camera.SetView(CameraViewType::TopView);  // nobody has said what that is
    camera.TransitionToTarget(&stand, {}, 120, 0);
    EXPECT_EQ(FieldOfView(), 90);
    ExpectSeen({10, 0, 5});
}

TEST_F(CameraFollowTest, TremblesLessAndLess) {
    const Placement still = visuals.camera.placement;
    const auto swing = [&] {
        return Degrees(std::acos(std::min(Dot(visuals.camera.placement.forward, still.forward), 1.0f)));
    };
    camera.PlayShake(0.5f, 2);
    float early = 0;
    float late = 0;
    for (int i = 0; i < 29; ++i) {
        Frame(1 / 60.0f);
        (i < 10 ? early : late) = std::max(i < 10 ? early : late, swing());
    }
    EXPECT_GT(early, 0.2f);
    EXPECT_LT(early, 3);
    EXPECT_LT(late, early);
    Play(1);
    EXPECT_LT(swing(), 0.05f);  // as little as a float can tell
}

TEST_F(CameraFollowTest, ABlastIsLeftBehindWhereItWas) {
    camera.PlayShake(5, 5);
    Play(0.1f);
    miner.SetPosition({500, 0, 0});
    camera.SnapToTarget();
    Play(0.1f);
    ExpectSeen({500, 0, 0});
}

TEST_F(CameraFollowTest, FollowsATemporaryTargetForItsTimeAndStaysThereUntilItGetsAnother) {
    const Vector3 before = stand.WorldPosition();
    for (const float seconds : {2.0f, 0.0f}) {
        camera.SetTargetFor(&stand, seconds);
        Play(2.1f);
        stand.SetPosition(before + Vector3{5, 0, 0});
        Play(1);
        ExpectSeen(seconds > 0 ? before : miner.WorldPosition());
        camera.SetTarget(&miner);
        stand.SetPosition(before);
        Play(2);
        ExpectSeen(miner.WorldPosition());
    }
}

TEST_F(CameraFollowTest, ShowsAPlaceAndComesBackToTheMiner) {
    CameraPingPong shot{.focusPoint = stand, .startDelay = 0.5f, .useHoldZoom = true};
    shot.onStart = [&] { told += "start "; };
    shot.onPingComplete = [&] { told += "there "; };
    shot.onComplete = [&] {
        told += "back";
        EXPECT_FALSE(camera.IsPingPongPlaying());
    };
    const Running run = camera.PlayPingPong(shot);
    EXPECT_TRUE(camera.IsPingPongPlaying());
    Play(1.4f);
    ExpectSeen({10, 0, 5});
    EXPECT_NEAR(FieldOfView(), 16 * 0.92f, 0.01f);
    miner.SetPosition({-3, 0, 0});
    Play(2.4f);
    EXPECT_EQ(told, "start there back");
    EXPECT_FALSE(run.IsRunning());
    ExpectSeen({-3, 0, 0});
    EXPECT_EQ(FieldOfView(), 16);
}

TEST_F(CameraFollowTest, SeesMoreDuringTheStartDelayAndOnTheWay) {
    CameraPingPong shot{.focusPoint = stand, .startDelay = 0.5f, .pingZoomOutMul = 1.5f};
    shot.onZoomOutReady = [&] { told = std::to_string(std::lround(FieldOfView())); };
    camera.PlayPingPong(shot);
    Play(1.5f);
    EXPECT_EQ(told, "24");
    EXPECT_NEAR(FieldOfView(), 24, 0.01f);
    Play(4);
    EXPECT_NEAR(FieldOfView(), 16, 0.01f);
}

TEST_F(CameraFollowTest, WaitsAtAPlaceUntilItMayGoOn) {
    camera.PlayPingPong({.focusPoint = stand, .holdDuration = 0.3f, .waitForExternalResume = true});
    Play(5);
    ExpectSeen({10, 0, 5});
    camera.ResumePingPong();
    Play(1);
    ExpectSeen({0, 0, 0});
}

// Whoever waits for a shot has to find out that another one has taken its place.
TEST_F(CameraFollowTest, AShotThatIsReplacedFallsSilentAndSaysSo) {
    CameraPingPong first{.focusPoint = stand, .pingZoomOutMul = 2};
    first.onPingStart = [&] { camera.PlayPingPong({.focusPoint = stand, .onComplete = [&] { told += "second"; }}); };
    first.onPingComplete = first.onComplete = [&] { told += "first"; };
    const Running run = camera.PlayPingPong(first);
    Play(0.1f);
    EXPECT_FALSE(run.IsRunning());
    Play(5);
    EXPECT_EQ(told, "second");
    EXPECT_EQ(FieldOfView(), 16);
}

TEST_F(CameraFollowTest, VisitsPlacesInTurnAsLongAsTheyAreThere) {
    SceneObject& next = scene.Root().AddChild("Next", {-10, 0, 0});
    CameraRoute route{.focusPoints = {stand, next, miner}};
    route.onTargetReached = [&](int index) { told += std::to_string(index); };
    route.onComplete = [&] { told += " back"; };
    camera.PlayRoute(route);
    Play(1);
    ExpectSeen({10, 0, 5});
    next.Destroy();
    Play(3);
    EXPECT_EQ(told, "0 back");
    camera.PlayRoute(route);  // one of them is gone: there is nothing to show
    EXPECT_FALSE(camera.IsPingPongPlaying());
}

TEST_F(CameraFollowTest, ShowsANewRoomAndForgetsItsZoomEvenIfInterrupted) {
    SceneObject& room = scene.Root().AddChild("Room", {10, 0, 15});
    CameraMineRoomUnlock shot{.focusPoint = stand, .camPoint = room, .onComplete = [&] { told = "done"; }};
    camera.PlayMineRoomUnlock(shot);
    Play(2.2f);
    ExpectSeen({10, 0, 15});
    EXPECT_NEAR(FieldOfView(), 20.8f, 0.01f);
    camera.PlayMineRoomUnlock(shot);
    Play(3.9f);
    EXPECT_EQ(told, "done");
    ExpectSeen({0, 0, 0});
    Play(1);
    EXPECT_NEAR(FieldOfView(), 16, 0.01f);

    camera.PlayMineRoomUnlock(shot);
    Play(1);
    camera.SetView(CameraViewType::MineFollow);
    Play(5);
    EXPECT_NEAR(FieldOfView(), 19, 0.01f) << "what it saw where the miner was before";
}

TEST_F(CameraFollowTest, JumpsToAFarPlaceBehindTheCurtainAndBack) {
    stand.SetPosition({0, 0, 400});
    CameraFadeShot shot{.focusTarget = stand, .holdDuration = 1, .fadeDuration = 0.2f, .zoomOutMul = 1.5f};
    shot.onSnap = [&] { told += "there "; };
    shot.onComplete = [&] { told += "back"; };
    camera.FadeSnapAndReturn(shot);
    Play(0.7f);
    ExpectSeen({0, 0, 400});
    EXPECT_EQ(FieldOfView(), 24);
    Play(1.2f);
    ExpectSeen({0, 0, 0});
    EXPECT_EQ(FieldOfView(), 16);
    EXPECT_EQ(told, "there back");
}

TEST_F(CameraFollowTest, TheStickPointsAwayFromTheCamera) {
    Vector2 stick;
    const PlayerMoveInputReader reader([&] { return stick; }, visuals.camera);
    EXPECT_FALSE(reader.GetState().IsMoving());
    stick = {0, 1};
    const Vector3 away = reader.GetState().MoveDirection;
    EXPECT_NEAR(away.x, std::sin(Radians(-38.5f)), 0.001f);
    EXPECT_NEAR(away.z, std::cos(Radians(-38.5f)), 0.001f);
    stick = {0.05f, 0.05f};
    EXPECT_FALSE(reader.GetState().IsMoving());
    stick = {2, 0};
    EXPECT_EQ(reader.GetState().InputMagnitude01(), 1);
    EXPECT_NEAR(reader.GetState().MoveDirection.Length(), 2, 0.001f);
}

TEST_F(TestGame, AViewThatShowsNothingIsRefused) {
    CameraViewPreset view = {16, 41, -38, 48, 0, 0.1f};
    const auto fill = [&](const char* field, float value) {
        Fields::Fill(view, "View", {{field, value}}, scene.Root());
    };
    EXPECT_NO_THROW(fill("fieldOfView", 90));
    EXPECT_ANY_THROW(fill("fieldOfView", 91));
    view.fieldOfView = 16;
    EXPECT_ANY_THROW(fill("distance", 4));
}
