/*
 * Drives a bare scene frame by frame and checks what comes of it: the order of hooks, events and
 * tasks, the separate clocks, and the handling of a hook that throws. The order is read from a
 * text to which the diary component and the subscribers append words.
 */
#include <gtest/gtest.h>

#include "engine/Scene.h"

// Writes down in which order a frame does its work.
struct FrameDiary final : Component {
    std::string text;

    void OnStart() override { text += "start "; }
    void OnPhysicsStep(float) override { text += "step "; }
    void OnFrame(float) override { text += "frame "; }
    void OnAnimation(float) override { text += "animation "; }
    void OnLateFrame(float) override { text += "late "; }
    // It waits before it writes, so starting the task leaves no word; each later resumption adds
    // one.
    Task<> Write() {
        while (true) {
            co_await NextFrame();
            text += "task ";
        }
    }
};

TEST(Scene, DoesTheWorkOfAFrameInTheSameOrderAlways) {
    Scene scene;
    auto& diary = scene.Root().AddChild("Thing").Add<FrameDiary>();
    const auto contacts = scene.physicsStepped.Subscribe([&] { diary.text += "contacts "; });
    diary.Run(diary.Write());
    // This frame is too short for a physics step; the 0.045 seconds below bring two, each followed
    // by its own event.
    scene.Frame(0.001f);
    EXPECT_EQ(diary.text, "start frame task animation late ");
    diary.text.clear();
    scene.Frame(0.045f);
    EXPECT_EQ(diary.text, "step contacts step contacts frame task animation late ");
}

TEST(Scene, KeepsItsClocksApart) {
    Scene scene;
    scene.SetWallClock(1'000'000'000);
    scene.timeScale = 0;
    scene.Frame(0.5f);
    scene.timeScale = 2;
    scene.Frame(0.25f);
    const FrameTime& time = scene.Time();
    // Scaled time gets 0.5 × 0 + 0.25 × 2 = 0.5, real time 0.5 + 0.25 = 0.75. The wall clock
    // follows real time at ten million ticks a second, hence 7,500,000 more.
    EXPECT_FLOAT_EQ(time.now, 0.5f);
    EXPECT_FLOAT_EQ(time.realNow, 0.75f);
    EXPECT_EQ(time.utc, 1'007'500'000);
    EXPECT_EQ(time.frame, 2);
}

TEST(Scene, AnErrorInAHookEndsOnlyThisHook) {
    struct Faulty final : Component {
        void OnFrame(float) override { throw std::runtime_error("broken"); }
    };
    Scene scene;
    std::vector<std::string> errors;
    scene.log = [&](const std::string& error) { errors.push_back(error); };
    std::string heard;
    const auto tap = scene.log.written.Subscribe([&](LogLevel level, const std::string& line) {
        heard += (level == LogLevel::Error ? "error " : "note ") + line;
    });
    scene.Root().AddChild("Faulty").Add<Faulty>();
    auto& diary = scene.Root().AddChild("Thing").Add<FrameDiary>();
    scene.Frame(0.001f);
    EXPECT_EQ(diary.text, "start frame animation late ");
    EXPECT_EQ(errors, std::vector<std::string>{"broken"});
    EXPECT_EQ(heard, "error broken");
    scene.log.Info("fine");
    EXPECT_EQ(errors.size(), 1u);
}
