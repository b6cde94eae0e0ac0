#include <nlohmann/json.hpp>
#include <set>

#include "TestGame.h"
#include "uikit/HitFlash.h"
#include "uikit/IdleMover.h"
#include "uikit/NotiOnHead.h"

// Idle movers on an icon of a screen and on a thing in the world.
class IdleMoverTest : public TestGame {
protected:
    void Move(SceneObject& object, const char* type, const Json& fields = Json::object()) {
        auto mover = MakeByName<Component>(type);
        Fields::Fill(*mover, type, fields, icon);
        object.Add(std::move(mover));
    }

    SceneObject& icon = ui.Root().AddChild("Icon");
    Widget& widget = icon.Add<Widget>();
    SceneObject& thing = scene.Root().AddChild("Thing", {1, 2, 3});
};

TEST_F(IdleMoverTest, WhatIsSwitchedOffIsAsItWas) {
    widget.pos = {7, 8};
    widget.opacity = 0.8f;
    Move(icon, "PingPong", {{"moveOffset", {0, 10, 0}}});
    Move(icon, "ImageAlphaPingPong");
    Move(thing, "PingPongSpin");
    Play(0.6f);
    EXPECT_GT(widget.pos.y, 12);
    EXPECT_NEAR(widget.opacity, 0.4f, 0.01f);
    EXPECT_GT(thing.Position().y, 2.2f);
    icon.SetActive(false);
    thing.SetActive(false);
    EXPECT_EQ(widget.pos, (Vector2{7, 8}));
    EXPECT_EQ(widget.opacity, 0.8f);
    EXPECT_EQ(thing.Position(), (Vector3{1, 2, 3}));
    EXPECT_EQ(thing.Scale(), (Vector3{1, 1, 1}));
}

TEST_F(IdleMoverTest, AHopEndsHalfTurnedWhereItBegan) {
    Move(thing, "PingPongSpin", {{"moveSpeed", 1}});
    Play(1);
    EXPECT_NEAR(thing.Position().y, 2.3f, 0.001f);
    EXPECT_NEAR(thing.Scale().x, 0.9f, 0.001f);
    EXPECT_NEAR(thing.Rotation().y, 180, 0.1f);
    Play(1);
    EXPECT_NEAR(thing.Position().y, 2, 0.001f);
    EXPECT_NEAR(thing.Rotation().y, 180, 0.1f);
}

TEST_F(IdleMoverTest, ItPulsesThreeTimesAndRests) {
    Move(icon, "SmoothScale", {{"scaleSpeed", 2 * std::numbers::pi}, {"delayDuration", 1}});
    int pulses = 0;
    for (int i = 0; i < 60 * 8; ++i) {
        const float before = widget.scale;
        Play(1 / 60.0f);
        if (before < 1.2f && widget.scale >= 1.2f) ++pulses;
        if (i > 185 && i < 235) EXPECT_NEAR(widget.scale, 1, 0.01f);
    }
    EXPECT_EQ(pulses, 6);
}

TEST_F(IdleMoverTest, PausesBetweenPulsesLastAsLongAsTheyMay) {
    Move(icon, "UISimpleScaler",
         {{"_scaleCurve", "Linear"},
          {"_minScale", 1},
          {"_maxScale", 1.2},
          {"_scalingDuration", 0.5},
          {"_intervalMin", 2},
          {"_intervalMax", 3}});
    std::set<int> pauses;  // in frames
    int pause = 0;
    for (int i = 0; i < 60 * 60; ++i) {
        Play(1 / 60.0f);
        if (widget.scale == 1.2f) {
            ++pause;
        } else if (pause > 0) {
            EXPECT_GE(pause, 2 * 60 - 1);
            EXPECT_LE(pause, 3 * 60 + 1);
            pauses.insert(std::exchange(pause, 0));
        }
    }
    EXPECT_GT(pauses.size(), 5u);
}

TEST_F(IdleMoverTest, AWheelTurnsOnWhileTheGameStandsStillIfItIsToldTo) {
    Move(icon, "UISimpleRotation", {{"_rotationSpeed", -90}});
    Play(5);
    EXPECT_NEAR(widget.angle, -90, 0.1f);
    auto& other = ui.Root().AddChild("Other");
    const Widget& turning = other.Add<Widget>();
    Move(other, "UISimpleRotation", {{"_rotationSpeed", 90}, {"useUnscaledTime", true}});
    scene.timeScale = 0;
    Play(1);
    EXPECT_NEAR(widget.angle, -90, 0.1f);
    EXPECT_NEAR(turning.angle, 90, 0.1f);
}

TEST_F(IdleMoverTest, AHammerStrikesThreeTimesAndWhatItHitsFlashes) {
    auto& hit = icon.AddChild("Hit");
    const Widget& flashing = hit.Add<Widget>();
    hit.Add<Image>();
    hit.Add<HitFlash>();
    Move(icon, "LocalHitRotator", {{"hitFlash", "Hit"}});
    int strikes = 0;
    int flashes = 0;
    for (int i = 0; i < 60 * 2; ++i) {
        const float angle = widget.angle;
        const float size = flashing.scale;
        Play(1 / 60.0f);
        if (angle > 0 && widget.angle <= 0) ++strikes;
        if (flashing.scale > size) ++flashes;
    }
    EXPECT_EQ(strikes, 3);
    EXPECT_EQ(flashes, 3);
    EXPECT_EQ(widget.angle, 35);
}

TEST_F(IdleMoverTest, AFingerDrawsALyingEight) {
    Move(icon, "InfinityLoopMover", {{"speed", std::numbers::pi}});
    for (const Vector2 place : {Vector2{100, 0}, {0, 0}, {-100, 0}, {0, 0}}) {
        Play(0.25f);
        EXPECT_NEAR(std::abs(widget.pos.y), 25, 1);
        Play(0.25f);
        EXPECT_NEAR((widget.pos - place).Length(), 0, 1);
    }
}

TEST_F(IdleMoverTest, WhatIsHitTakesTheColourThatSomebodyChoseAndThenItsOwnAgain) {
    icon.Add<Image>().colour = "copper";
    auto flash = std::make_unique<HitFlash>();
    Fields::Fill(*flash, "HitFlash", {{"hitColor", "#0000FF"}}, icon);
    auto& added = static_cast<HitFlash&>(icon.Add(std::move(flash)));
    added.Flash();
    Play(0.25f);
    EXPECT_TRUE(icon.Need<Image>().colour.starts_with("#0")) << icon.Need<Image>().colour;
    Play(0.5f);
    EXPECT_EQ(icon.Need<Image>().colour, "copper");
    EXPECT_ANY_THROW(Fields::Fill(added, "HitFlash", {{"hitColor", "bleu"}}, icon));
}

TEST_F(IdleMoverTest, ANoticeThatIsShownCanPopUpAgain) {
    auto& notice = icon.Add<NotiOnHead>();
    notice.SetOn();
    Play(0.3f);
    EXPECT_EQ(widget.scale, 1);
    notice.SetActive(true);
    EXPECT_EQ(widget.scale, 1);
    notice.SetOn();
    EXPECT_LT(widget.scale, 1);
    Play(0.3f);
    notice.SetActive(false);
    Play(0.3f);
    EXPECT_FALSE(icon.IsActive());
}
