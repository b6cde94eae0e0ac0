/*
 * Exercises a state machine with enum keys, whose states hear which key came before and which
 * comes next and can run coroutines that end with them. The states and the scene's error log write
 * into one shared string, so a single comparison covers the order of calls as well as errors.
 * Reading that string empties it, so a check sees what happened since the last reading.
 */
#include <gtest/gtest.h>

#include "kit/SimpleStateMachine.h"

NAMED_ENUM(Hatch, Closed = 0, Opening = 1, Open = 2, Broken = 3);

struct SimpleStateMachineTest : testing::Test {
    using Machine = SimpleStateMachine<Hatch, int>;

    struct Noted final : Machine::State {
        Noted(std::string name, std::string& story) : name(std::move(name)), story(story) {}
        void _Start(Hatch before, const int& param) override {
            story += ToText(before) + ">" + name + std::to_string(param) + " ";
            StartCoroutine(Work(*this));
        }
        void _Update() override { story += name + "! "; }
        void _Finish(Hatch next) override { story += name + ">" + ToText(next) + " "; }

        // Holds a reference to its state across the wait, so it must not run on after that state
        // is gone.
        static Task<> Work(Noted& self) {
            co_await Seconds(1);
            self.story += self.name + " works ";
            self.ChangeState(Hatch::Open, 7);
        }

        const std::string name;
        std::string& story;
    };
    struct Owner final : Component {};

    SimpleStateMachineTest() {
        scene.log = [this](const std::string& error) { story += error; };
        Machine::StateSet states;
        states[Hatch::Opening] = std::make_unique<Noted>("a", story);
        states[Hatch::Open] = std::make_unique<Noted>("b", story);
        machine.Init(std::move(states), scene.Root().AddChild("Owner").Add<Owner>());
    }
    std::string Story() { return std::exchange(story, {}); }

    // Declared before the scene and the machine, so it is destroyed after them; the log handler
    // and the states refer to it.
    std::string story;
    Scene scene;
    Machine machine;
};

TEST_F(SimpleStateMachineTest, TellsEachStateWhatWasAndWhatComes) {
    EXPECT_EQ(machine.CurrentStateKey(), Hatch::Closed);
    machine.Update();
    machine.ChangeState(Hatch::Opening, 3);
    machine.Update();
    // Changing to the current key finishes the state and starts it again, here with the parameter
    // left at 0.
    machine.ChangeState(Hatch::Opening);
    EXPECT_EQ(Story(), "Closed>a3 a! a>Opening Opening>a0 ");
    machine.ChangeState(Hatch::Broken);
    EXPECT_TRUE(Story().ends_with("Broken"));
    EXPECT_EQ(machine.CurrentStateKey(), Hatch::Opening);
    machine.Release();
    // Release drops the current state without calling its _Finish.
    EXPECT_EQ(Story(), "");
    EXPECT_EQ(machine.CurrentStateKey(), Hatch::Closed);
}

TEST_F(SimpleStateMachineTest, WhatAStateRunsEndsWithIt) {
    machine.ChangeState(Hatch::Opening);
    scene.Frame(0.6f);
    machine.ChangeState(Hatch::Opening);
    Story();
    // 1.2 s after the first start but 0.6 s after the second, so work now could come from the
    // first wait alone.
    scene.Frame(0.6f);
    EXPECT_EQ(Story(), "") << "the first wait has ended";
    scene.Frame(0.6f);
    EXPECT_EQ(Story(), "a works a>Open Opening>b7 ");
    machine.Release();
    scene.Frame(2);
    EXPECT_EQ(Story(), "");
}
