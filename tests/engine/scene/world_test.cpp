/*
 * Checks the order in which a world does things: the steps of a frame, the points where waiting
 * routines go on, and the change from one scene to another. Components, routines and step handlers
 * write words to the shared worldCalls, and frame() runs one frame and hands over the words
 * gathered so far. The tests compare these lists, so a missing, extra or misplaced call shows up.
 */
#include "engine/scene/world.h"

#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/component.h"

namespace engine {
namespace {

using testing::ElementsAre;

std::vector<std::string> worldCalls;

struct Singleton : Component {
    COMPONENT(Singleton)
    REF(Object, friendly)
    static inline Singleton* instance = nullptr;
    // Called after the scene's builder is through, so a friendly that is set after add() is
    // already there.
    void onCreated() override {
        instance = this;
        worldCalls.push_back(friendly ? "created with " + friendly->name() : "created");
    }
    // Clears instance without asking whose it is: if the old scene ended after the new one began,
    // this would wipe out the new singleton.
    void onDestroyed() override {
        instance = nullptr;
        worldCalls.push_back("destroyed");
    }
};

struct Worker : Component {
    COMPONENT(Worker)
    void onUpdate() override { worldCalls.push_back("update"); }
    void onLateUpdate() override { worldCalls.push_back("late"); }
    // Runs to its first co_await when started, then from wait to wait; the words tell in which
    // part of the frame it went on.
    Routine work() {
        worldCalls.push_back("begun");
        co_await NextFrame{};
        worldCalls.push_back("next frame");
        co_await EndOfFrame{};
        worldCalls.push_back("end of frame");
        co_await Seconds{0.25f};
        worldCalls.push_back("seconds");
    }
    // Stops itself from within: the code still runs to the next co_await and ends there, so its
    // state has to live until then.
    Routine stopsItself() {
        const std::string local(100, 'x');  // must outlive the call below
        stopRoutines();
        worldCalls.push_back("still here " + local.substr(0, 1));
        co_await NextFrame{};
        worldCalls.push_back("never");
    }
    Routine fails() {
        co_await NextFrame{};
        throw std::runtime_error("lost");
    }
};

class WorldTest : public testing::Test {
protected:
    WorldTest() {
        clock().useTestClock();
        worldCalls.clear();
    }
    // Also returns what was written since the last call, such as the "begun" of a routine started
    // between two frames.
    static std::vector<std::string> frame() {
        clock().advance(0.1);
        world().frame();
        return std::exchange(worldCalls, {});
    }
    World world_;
};

TEST_F(WorldTest, AFrameHasItsOrder) {
    using Step = World::Step;
    // Registered from last to first, so that the order found can't come from the order of
    // registration.
    for (const auto& [step, name] : {std::pair{Step::End, "end"},
                                     {Step::Draw, "draw"},
                                     {Step::Layout, "layout"},
                                     {Step::Effects, "effects"},
                                     {Step::Clips, "clips"},
                                     {Step::Agents, "agents"},
                                     {Step::Tweens, "tweens"},
                                     {Step::Contacts, "contacts"},
                                     {Step::Input, "input"}})
        world().onStep(step, [name = name] { worldCalls.push_back(name); });
    auto& worker = create("one").add<Worker>();
    // Started ahead of the point where routines go on, the routine must still wait for frame 3 and
    // not be resumed in frame 2.
    world().onStep(Step::Input, [&] {
        if (clock().frameCount() == 2) worker.start(worker.work());
    });
    frame();
    EXPECT_THAT(frame(), ElementsAre("input", "begun", "contacts", "update", "tweens", "agents", "clips", "late",
                                     "effects", "layout", "draw", "end"));
    EXPECT_THAT(frame(), ElementsAre("input", "contacts", "update", "tweens", "next frame", "agents", "clips", "late",
                                     "effects", "layout", "draw", "end of frame", "end"));
}

TEST_F(WorldTest, RoutinesEndWithTheirOwnerAndWhenItStops) {
    const LogCapture log;
    auto& worker = create("one").add<Worker>();
    worker.start(worker.work());
    EXPECT_THAT(std::exchange(worldCalls, {}), ElementsAre("begun"));
    worker.start(worker.stopsItself());
    EXPECT_THAT(std::exchange(worldCalls, {}), ElementsAre("still here x"));
    EXPECT_THAT(frame(), ElementsAre("update", "late"));

    worker.start(worker.fails());
    worker.start(worker.work());
    // The failing routine ends and is reported with its owner's name; the one started after it
    // goes on in the same frame.
    EXPECT_THAT(frame(), ElementsAre("begun", "update", "next frame", "late", "end of frame"));
    EXPECT_EQ(log.count("Worker::routine of one: lost"), 1);
    EXPECT_THAT(frame(), ElementsAre("update", "late"));
    worker.object().setActive(false);
    worker.object().setActive(true);
    // Five frames are 0.5 seconds, more than the 0.25 the routine was waiting for: switching the
    // object on again doesn't bring it back.
    for (int i = 0; i < 5; ++i) EXPECT_THAT(frame(), ElementsAre("update", "late"));

    worker.start(worker.work());
    destroy(&worker.object());
    EXPECT_THAT(frame(), ElementsAre("begun"));
    EXPECT_THAT(frame(), ElementsAre());
}

TEST_F(WorldTest, TheOldSceneEndsBeforeTheNewOneBegins) {
    world().setSceneSource([](std::string_view name) -> std::function<void()> {
        if (name != "city") return nullptr;
        return [] {
            // Complete before the first hook: the one that is named later can be pointed to.
            auto& singleton = create("first").add<Singleton>();
            singleton.friendly = &create("second");
            EXPECT_EQ(Singleton::instance, nullptr);
        };
    });
    const LogCapture log;
    EXPECT_FALSE(world().canLoad("nowhere"));
    EXPECT_EQ(world().load("nowhere"), nullptr);
    surviveSceneChange(create("survivor"));
    create("forgotten");

    for (int round = 0; round < 2; ++round) {  // the second time over itself
        const auto operation = world().load("city");
        // load() merely asks for the change; the next frame makes it.
        EXPECT_FALSE(operation->done());
        const Handle<Singleton> before = Singleton::instance;
        const auto expected = round ? std::vector<std::string>{"destroyed", "created with second"}
                                    : std::vector<std::string>{"created with second"};
        EXPECT_EQ(frame(), expected);
        EXPECT_TRUE(operation->done());
        EXPECT_EQ(world().sceneName(), "city");
        ASSERT_TRUE(Singleton::instance);
        // Empty from the start in the first round; in the second its singleton went with the old
        // scene, though a new one has taken the place.
        EXPECT_FALSE(before);
        // These are survivor, first and second; forgotten went with the scene before.
        EXPECT_EQ(world().roots().size(), 3u);
        EXPECT_TRUE(world().find("survivor"));
        EXPECT_TRUE(world().find("second"));
    }
    // The source returns nothing for this name: the world knows it by itself.
    world().load("Empty");
    EXPECT_THAT(frame(), ElementsAre("destroyed"));
    EXPECT_EQ(world().objectCount(), 1);
}

}  // namespace
}  // namespace engine
