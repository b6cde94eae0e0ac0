/*
 * Exercises a state machine that enters, ticks and leaves states it is given by pointer. Late and
 * fixed ticks reach a state just when it implements the matching interface. The states append a
 * word to a shared text, so the order of calls can be compared as one string. The fixture owns the
 * states and declares them before the machine, so they outlive it.
 */
#include <gtest/gtest.h>

#include <string>

#include "kit/StateMachine.h"

namespace {

struct Story {
    std::string text;
};

struct Walking : IState {
    explicit Walking(Story& story) : story(story) {}
    void Enter() override { story.text += "walk "; }
    void Update(float) override { story.text += "step "; }
    void Exit() override { story.text += "halt "; }
    Story& story;
};

struct Aiming final : Walking, ILateTickState, IFixedTickState {
    using Walking::Walking;
    void LateTick(float) override { story.text += "late "; }
    void FixedTick(float) override { story.text += "fixed "; }
};

struct Passing final : IState {
    Passing(StateMachine& machine, IState& next) : machine(machine), next(next) {}
    // Changes the state from within a change; the outer call must not put this state back when
    // Enter returns.
    void Enter() override { machine.ChangeState(&next); }
    StateMachine& machine;
    IState& next;
};

class StateMachineTest : public testing::Test {
protected:
    void TickAll() {
        machine.Tick(1);
        machine.FixedTick(1);
        machine.LateTick(1);
    }
    Story story;
    Walking walking{story};
    Aiming aiming{story};
    StateMachine machine;
};

}  // namespace

TEST_F(StateMachineTest, TicksReachWhatTheStateImplements) {
    machine.ChangeState(&walking);
    TickAll();
    machine.ChangeState(&aiming);
    TickAll();
    // Leaves the current state, which writes the last halt. With no state left, the ticks and the
    // second CleanUp add nothing.
    machine.CleanUp();
    TickAll();
    machine.CleanUp();
    EXPECT_EQ(story.text, "walk step halt walk step fixed late halt ");
}

TEST_F(StateMachineTest, ChangingToTheCurrentStateLeavesAndEntersIt) {
    machine.ChangeState(&walking);
    machine.ChangeState(&walking);
    EXPECT_EQ(story.text, "walk halt walk ");
}

TEST_F(StateMachineTest, AStateMayHandOverWhileItIsEntered) {
    Passing passing(machine, aiming);
    machine.ChangeState(&passing);
    EXPECT_EQ(machine.CurrentState(), &aiming);
    machine.LateTick(1);
    EXPECT_EQ(story.text, "walk late ");
}
