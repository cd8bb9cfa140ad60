/*
 * Drives small hierarchical state machines and compares the order in which states are entered and
 * left. Each state made through the fixture adds its name to one string, with a plus on entering
 * and a minus on leaving. Events sent to a machine wait until Update unless they are marked to be
 * handled at once. Further tests cover events sent from callbacks, nested transitions, how a
 * machine ends, and callbacks that throw.
 */
#include "core/state_machine.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"

namespace fsm {

struct MachineTest : testing::Test {
    // Starts above USER_FIELD to keep clear of the machine's own event numbers.
    enum { Go = Event::USER_FIELD + 1, Back };
    Machine machine;
    std::string heard;
    State& state(State& parent, const std::string& name) {
        State& made = parent.Child(name);
        made.onEnter = [this, name](const Event&) { heard += "+" + name; };
        made.onExit = [this, name](const Event&) { heard += "-" + name; };
        return made;
    }
    std::string update() {
        // Cleared first, so the returned text holds this update's steps alone.
        heard.clear();
        machine.Update();
        return heard;
    }
};

TEST_F(MachineTest, LeavesTheDeepestFirstAndEntersTheInitialChild) {
    // Nothing names an initial state: the first child added is the one entered, both here and
    // within a and b.
    State& a = state(machine, "a");
    State& a1 = state(a, "a1");
    State& a2 = state(a, "a2");
    State& b = state(machine, "b");
    state(b, "b1");
    a1.Add(a2, Go);
    a.Add(b, Back);
    b.Add(a, Back);
    machine.Start();
    EXPECT_EQ(heard, "+a+a1");

    machine.Send(Go);
    machine.Send(Back);
    EXPECT_TRUE(machine.IsWaiting(Back));
    // One update works through both waiting events in the order sent: Go moves a1 to a2, then Back
    // leaves a2 and a before entering b and its first child.
    EXPECT_EQ(update(), "-a1+a2-a2-a+b+b1");
    EXPECT_FALSE(machine.IsWaiting(Back));

    a1.Add(a, Go);
    machine.Send(Back, true);  // at once
    // The state a was last left from a2 but is entered through a1 again, so it does not remember
    // where it was.
    EXPECT_EQ(a.currentStates(), std::vector{&a1});
    // The machine counts itself along with a, a1, a2, b and b1.
    EXPECT_EQ(machine.TotalStates(), 6);
}

TEST_F(MachineTest, WhatACallbackSendsIsHandledInTheNextUpdate) {
    State& a = state(machine, "a");
    State& b = state(machine, "b");
    State& c = state(machine, "c");
    a.Add(b, Go);
    b.Add(c, Go);
    // This replaces the recording callback, so entering b leaves no "+b" in the expected texts.
    b.onEnter = [this](const Event&) { machine.Send(Go); };
    int actions = 0;
    c.onAction = [&] { ++actions; };
    machine.Start();
    machine.Send(Go);
    // The Go sent while entering b waits, or this update would run straight on to c.
    EXPECT_EQ(update(), "-a");
    EXPECT_EQ(update(), "-b+c");
    // The action of c already ran in the update that entered it; once paused, the machine runs it
    // no more.
    EXPECT_EQ(actions, 1);
    machine.Pause();
    update();
    EXPECT_EQ(actions, 1);
}

TEST_F(MachineTest, AStatesOwnTransitionShieldsItsChildren) {
    State& a = state(machine, "a");
    State& a1 = state(a, "a1");
    State& a2 = state(a, "a2");
    a1.Add(a2, Go);
    a.Add(a, Go);
    machine.Start();
    machine.Send(Go);
    // Both a1 and its parent answer to Go, and the parent wins. Its transition to itself leaves
    // the whole branch and enters it afresh.
    EXPECT_EQ(update(), "-a1-a+a+a1");
}

TEST_F(MachineTest, EndsWhenOnlyFinalStatesAreLeft) {
    State& work = state(machine, "work");
    // In parallel mode all children are entered, not just the first.
    work.mode = State::Mode::Parallel;
    state(work, "x");
    state(work, "y");
    auto& done = machine.Child<FinalState>("done");
    work.Add(done, Go);
    bool stopped = false;
    machine.onStop = [&] { stopped = true; };
    machine.Start();
    EXPECT_EQ(heard, "+work+x+y");
    machine.Send(Go);
    // This update only moves to the final state; the next one finds nothing else active and stops
    // the machine. After that, sent events are dropped instead of waiting.
    update();
    EXPECT_FALSE(stopped);
    update();
    EXPECT_TRUE(stopped);
    EXPECT_EQ(machine.machineState(), Machine::MachineState::Stopped);
    machine.Send(Go);
    EXPECT_FALSE(machine.IsWaiting(Go));
}

TEST_F(MachineTest, StopsAtTheEndOfAnUpdateAndSurvivesAThrowingCallback) {
    State& a = state(machine, "a");
    a.onEvent = [this](const Event& event) {
        if (event.id == Go) throw std::runtime_error("no");
        machine.Stop();
        heard += "?";
    };
    machine.Start();
    machine.Send(Go);
    // The exception reaches the caller, but the event that caused it is used up and the machine
    // can go on with the next one.
    EXPECT_THROW(machine.Update(), std::runtime_error);
    machine.Send(Back);
    // The callback finishes after asking for the stop, and the state a is not left: "-a" is
    // missing from the text.
    EXPECT_EQ(update(), "?");
    EXPECT_EQ(machine.machineState(), Machine::MachineState::Stopped);

    const engine::LogCapture log;
    Machine empty;
    empty.Start();
    EXPECT_EQ(log.count("FSM error: can't find initial state in fsm_state_machine"), 1);
}

}  // namespace fsm
