/*
 * Tests handles, actions, routines, the clock, the log, angles and random numbers. The routine
 * test moves the shared clock() by hand, and time passes there in two steps: advance() adds it and
 * nextFrame() takes it over into the frame. The clock test uses a Clock of its own and so leaves
 * the shared one alone.
 */
#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/base/handle.h"
#include "engine/base/log.h"
#include "engine/base/math.h"
#include "engine/base/random.h"
#include "engine/base/routine.h"
#include "engine/base/signal.h"

namespace engine {
namespace {

using testing::ElementsAre;

TEST(HandleTest, ReadsAsNoneFromTheMomentItsObjectIsGone) {
    struct Thing : Tracked {
        int value = 7;
    };
    Handle<Thing> handle, early;
    {
        Thing thing;
        handle = &thing;
        EXPECT_EQ(handle->value, 7);
        // While hidden, the object reads as none through old and new handles alike, and using such
        // a handle throws. reveal() brings the old handle back without a new assignment.
        thing.hide();
        EXPECT_FALSE(handle);
        EXPECT_FALSE(Handle<Thing>(&thing));
        EXPECT_THROW(handle->value = 8, std::logic_error);
        thing.reveal();
        EXPECT_EQ(handle, &thing);
        early = &thing;
    }
    EXPECT_EQ(handle, nullptr);
    // The old handles were made for this same place, so they have to tell its former occupant from
    // the new one, or they would come alive again on a foreign object.
    Thing next;  // takes the same place in the table
    const Handle<Thing> other = &next;
    EXPECT_FALSE(handle);
    EXPECT_FALSE(early);
    EXPECT_TRUE(other);
}

TEST(ActionTest, ListenersMayComeGoAndDestroyTheCallerWhileItCalls) {
    std::vector<std::string> heard;
    auto action = std::make_unique<Action<int>>();
    Subscription second, late;
    // On the first call it ends second before its turn and adds late, which is not heard because
    // it came during the call. On the second call last destroys the action from inside, so the
    // running call must survive that.
    const Subscription first = action->add([&](int number) {
        heard.push_back("first " + std::to_string(number));
        second.end();
        late = action->add([&](int) { heard.push_back("late"); });
    });
    second = action->add([&](int) { heard.push_back("second"); });
    const Subscription last = action->add([&](int number) {
        heard.push_back("last");
        if (number == 2) action.reset();
    });
    (*action)(1);
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("first 1", "last"));
    (*action)(2);
    EXPECT_THAT(heard, ElementsAre("first 2", "last"));
    EXPECT_FALSE(first);
}

struct Steps {
    std::vector<std::string> done;
    Routine inner(bool fails) {
        done.push_back("inner");
        co_await Seconds{1};
        if (fails) throw std::runtime_error("lost");
        done.push_back("waited");
    }
    Routine outer(bool fails) {
        co_await inner(fails);
        done.push_back("outer");
        // After "outer" the list holds three entries, so this waits until the test stretches it to
        // five by hand.
        co_await Until{[this] { return done.size() > 4; }};
        done.push_back("end");
    }
};

TEST(RoutineTest, OneWaitsForAnotherAndGetsItsFailure) {
    clock().useTestClock();
    Steps steps;
    Routine one = steps.outer(false);
    one.step();
    one.step();
    EXPECT_THAT(steps.done, ElementsAre("inner"));
    clock().advance(0.3);
    clock().nextFrame();
    one.step();
    EXPECT_THAT(steps.done, ElementsAre("inner"));
    // A frame's game time is capped at 0.33 s, so the second is made up of small steps: 0.3 + 3 *
    // 0.3 = 1.2. A single step() then ends inner and carries outer on to its Until.
    for (int i = 0; i < 3; ++i) {
        clock().advance(0.3);
        clock().nextFrame();
    }
    one.step();
    EXPECT_THAT(steps.done, ElementsAre("inner", "waited", "outer"));
    steps.done.resize(5);
    one.step();
    EXPECT_TRUE(one.done());

    Routine bad = steps.outer(true);
    bad.step();
    for (int i = 0; i < 4; ++i) {
        clock().advance(0.3);
        clock().nextFrame();
    }
    // The exception leaves inner through the co_await in outer and reaches whoever calls step().
    EXPECT_THROW(bad.step(), std::runtime_error);
    EXPECT_TRUE(bad.done());
}

TEST(ClockTest, GameTimeFollowsTheScaleAndIsCappedAFrame) {
    Clock clock;
    clock.useTestClock();
    clock.nextFrame();
    const double begun = clock.realtime();
    clock.timeScale = 4;
    clock.advance(0.1);
    clock.nextFrame();
    EXPECT_FLOAT_EQ(clock.deltaTime(), 0.4f);
    EXPECT_FLOAT_EQ(clock.realDeltaTime(), 0.1f);
    clock.advance(10);
    EXPECT_NEAR(clock.realtime() - begun, 10.1, 1e-6);  // runs on within the frame
    clock.nextFrame();
    // The cap comes before the scale: 10 s become 0.33, and times 4 that gives 1.32.
    EXPECT_FLOAT_EQ(clock.deltaTime(), 0.33f * 4);
    clock.timeScale = 0;
    clock.nextFrame();
    EXPECT_EQ(clock.deltaTime(), 0);
    EXPECT_EQ(clock.frameCount(), 4);
}

TEST(LogTest, ATerminalGetsNoColours) {
    std::string many;
    for (int i = 0; i < 500'000; ++i) many += "<color=#ff0000>";  // at once: a server may send that, too
    testing::internal::CaptureStderr();
    info(many, "a</color> < b <color=");
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "a < b <color=\n");
}

TEST(MathTest, AnglesTurnAsTheSceneExpects) {
    const auto expectNear = [](Vec3 a, Vec3 b) {
        EXPECT_LT(glm::distance(a, b), 0.01f) << a.x << " " << a.y << " " << a.z;
    };
    expectNear(fromEuler({0, 90, 0}) * Vec3(0, 0, 1), {1, 0, 0});  // clockwise from above
    expectNear(fromEuler({90, 0, 0}) * Vec3(0, 0, 1), {0, -1, 0});
    expectNear(fromEuler({0, 0, 90}) * Vec3(1, 0, 0), {0, 1, 0});
    for (const Vec3 angles : {Vec3(10, 200, 300), Vec3(350, 0, 1), Vec3(0, 0, 0), Vec3(89, 45, 10)})
        expectNear(toEuler(fromEuler(angles)), angles);
    // With the pitch at 90 or 270, yaw and roll turn about the same axis, so toEuler may give
    // other numbers for the same turn. Two turned axes are compared instead of the angles.
    for (const Vec3 angles : {Vec3(90, 30, 0), Vec3(270, 120, 0), Vec3(90, 40, 25)}) {  // straight up and down
        const Quat turn = fromEuler(angles), again = fromEuler(toEuler(turn));
        expectNear(again * Vec3(0, 0, 1), turn * Vec3(0, 0, 1));
        expectNear(again * Vec3(0, 1, 0), turn * Vec3(0, 1, 0));
    }
    for (const Vec3 way : {Vec3(1, 2, 3), Vec3(0, 1, 0), Vec3(0, -4, 0), Vec3(0, 0, -1)})
        expectNear(lookRotation(way) * Vec3(0, 0, 1), normalized(way));
    EXPECT_EQ(lookRotation(Vec3(0)), Quat(1, 0, 0, 0));
}

TEST(RandomTest, OneSeedGivesOneChainOnEveryMachine) {
    Random random;
    random.seed(42);
    std::vector<int> drawn;
    for (int i = 0; i < 5; ++i) drawn.push_back(random.range(0, 1000));
    // These numbers pin both the generator and the way range() maps its output. The upper bound is
    // left out, so (-2, 3) gives -2 to 2, but equal bounds return that number.
    EXPECT_THAT(drawn, ElementsAre(741, 159, 278, 344, 38));
    EXPECT_EQ(random.range(3, 3), 3);
    for (int i = 0; i < 1000; ++i) {
        const int number = random.range(-2, 3);
        ASSERT_TRUE(number >= -2 && number < 3);
    }
}

}  // namespace
}  // namespace engine
