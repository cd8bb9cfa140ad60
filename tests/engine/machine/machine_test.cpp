/*
 * Drives an ActionMachine with JSON templates and compares what its actions report. Say and EndAll
 * append lines to calls from their callbacks, and frame() runs the world once and takes the lines
 * out, so a test sees what happened since the last look. An event sent inside a callback changes
 * the state after it returns, within the same frame.
 */
#include "engine/machine/machine.h"

#include <gmock/gmock.h>

#include "engine/base/log.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

using testing::ElementsAre;

std::vector<std::string> calls;

// With Times at 0 it sends Done and finishes on entering; otherwise it sends Done once, when the
// updates counted in said reach Times.
struct Say : MachineAction {
    MACHINE_ACTION(Say)
    VALUE(std::string, Text, "?")
    VALUE(int, Times, 0)  // 0: only on enter
    VALUE(std::string, Done, "")
    int said = 0;
    void onEnter() override {
        calls.push_back(Text() + " in");
        if (!Times) {
            send(Done);
            finish();
        }
    }
    void onUpdate() override {
        calls.push_back(Text() + " " + std::to_string(++said));
        if (said == Times) send(Done);
    }
    void onExit() override { calls.push_back(Text() + " out"); }
};

// Ends the machine and destroys its owner from inside a callback, which the calling code has to
// survive. The name is copied first, so that it does not depend on the owner afterwards.
struct EndAll : MachineAction {
    MACHINE_ACTION(EndAll)
    void onEnter() override {
        const std::string name = owner().name();
        machine().leave();
        destroy(&owner());
        calls.push_back(name + " over");
    }
};

struct MachineTest : testing::Test {
    World world_;
    ActionMachine& machine = create("guide").add<ActionMachine>();
    MachineTest() { calls.clear(); }
    std::vector<std::string> frame() {
        world().frame();
        return std::exchange(calls, {});
    }
};

TEST_F(MachineTest, EventsLeadFromStateToStateAfterTheRunningCallback) {
    machine.setTemplate(readMachine(R"({
        "start": "a", "variables": {"word": "second", "count": 2},
        "states": {
            "a": {"actions": [{"class": "Say", "Text": "first", "Done": "go"}, {"class": "Say", "Text": "never"}],
                  "on": {"go": "b"}},
            "b": {"actions": [{"class": "Say", "Text": "$word", "Times": "$count", "Done": "unknown"}]},
            "c": {"actions": [{"class": "Say", "Text": "last"}, {"class": "EndAll"}]}},
        "on": {"end": "c"}})",
                                    "M"));
    // The event go is sent while "first" is being entered, so the state changes before the second
    // action is reached and "never" stays unheard.
    EXPECT_THAT(frame(), ElementsAre("first in", "first out", "second in"));
    EXPECT_EQ(machine.state(), "b");
    EXPECT_THAT(frame(), ElementsAre("second 1"));
    EXPECT_THAT(frame(), ElementsAre("second 2"));
    // Handled by the machine-wide "on". The event unknown, sent at "second 2", has no handler and
    // left the state as it was.
    machine.send("end");
    EXPECT_THAT(frame(), ElementsAre("second out", "last in", "last out", "guide over"));
    EXPECT_THAT(frame(), ElementsAre());
}

TEST_F(MachineTest, ACircleOfStatesDoesNotStopTheFrame) {
    machine.setTemplate(readMachine(R"({"start": "a", "states": {
        "a": {"actions": [{"class": "Say", "Text": "a"}], "on": {"FINISHED": "b"}},
        "b": {"on": {"FINISHED": "a"}}}})",
                                    "M"));
    // Entering a gives one line, and 20 changes of state then give one each, out and in by turns:
    // 1 + 20 = 21. The next frame goes on circling.
    EXPECT_EQ(frame().size(), 21u);
    EXPECT_FALSE(frame().empty());
}

TEST_F(MachineTest, DamagedTemplatesAreNamedAndLeaveTheMachineEmpty) {
    const LogCapture log;
    for (const char* text :
         {"{", "[]", R"({"start": "a"})", R"({"start": "a", "states": {}})",
          R"({"start": "a", "states": {"a": {"on": {"go": "nowhere"}}}})", R"({"start": 3, "states": {"a": 5}})"}) {
        SCOPED_TRACE(text);
        const int before = log.count("machine M is damaged");
        EXPECT_EQ(readMachine(text, "M"), nullptr);
        EXPECT_EQ(log.count("machine M is damaged"), before + 1);
    }
    machine.setTemplate(readMachine(R"({"start": "a", "states": {"a": {"actions": [
        {"class": "NoSuchAction"}, {"class": "Say", "Text": "here", "Times": "many", "Colour": 1}]}}})",
                                    "M"));
    EXPECT_THAT(frame(), ElementsAre("here in"));
    EXPECT_EQ(log.count("there is no action NoSuchAction"), 1);
    // Times is given no number and Colour is no value of Say. Each costs a message, and the action
    // still runs with its Text.
    EXPECT_EQ(log.count("Say can't take"), 2);
    machine.setTemplate(nullptr);
    EXPECT_THAT(frame(), ElementsAre("here out"));
}

}  // namespace
}  // namespace engine
