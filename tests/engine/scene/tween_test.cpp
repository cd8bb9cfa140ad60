/*
 * Runs tweens on the test clock, a quarter of a second a frame, and compares where the objects
 * then stand. A test starts tweens, calls frame() to advance the clock and then run the world, and
 * counts the ends in ended. Time passes in frame() alone, so the places follow from the number of
 * frames.
 */
#include "engine/scene/tween.h"

#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/near.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

// With the share unchanged, a place is plain arithmetic: 4 units in 1 second are 1 unit a frame.
float even(float share) { return share; }

class TweenTest : public testing::Test {
protected:
    TweenTest() { clock().useTestClock(); }
    static void frame(double seconds = 0.25) {
        clock().advance(seconds);
        world().frame();
    }
    // Declared before one, since members are built in this order and create needs a world.
    World world_;
    Object& one = create("one");
    int ended = 0;
};

TEST_F(TweenTest, MovesInGameTimeAndTellsTheEndOnce) {
    tween::move(one, {4, 0, 0}, 1).ease(even).done([&] { ++ended; });
    frame();
    expectNear(one.position(), {1, 0, 0});
    clock().timeScale = 0;
    frame();
    expectNear(one.position(), {1, 0, 0});
    // A frame now counts for 0.5 seconds: 0.25 + 0.5 is 0.75 of the way, so x is 3.
    clock().timeScale = 2;
    frame();
    expectNear(one.position(), {3, 0, 0});
    EXPECT_EQ(ended, 0);
    frame();
    EXPECT_EQ(one.position(), Vec3(4, 0, 0));
    frame();
    EXPECT_EQ(ended, 1);
}

TEST_F(TweenTest, WithoutALengthItEndsAtTheNextStep) {
    tween::scale(one, Vec3(0.01f), 0).done([&] {
        ++ended;
        tween::scale(one, Vec3(5), 0).done([&] { ++ended; });  // its step is the next frame's
    });
    EXPECT_EQ(one.localScale(), Vec3(1));
    frame();
    EXPECT_EQ(one.localScale(), Vec3(0.01f));
    EXPECT_EQ(ended, 1);
    frame();
    EXPECT_EQ(ended, 2);
}

TEST_F(TweenTest, OneBehindTheOtherStartsWhereTheFirstEnded) {
    tween::move(one, {0, 2, 0}, 0.5f).ease(even);
    // The start is read when the wait is over, not here: halfway from (0, 2, 0) is (1, 2, 0),
    // while halfway from the present (0, 0, 0) would be (1, 1, 0).
    tween::move(one, {2, 2, 0}, 0.5f).ease(even).after(0.5f);
    frame();
    expectNear(one.position(), {0, 1, 0});
    frame();
    frame();
    expectNear(one.position(), {1, 2, 0});
}

TEST_F(TweenTest, KilledOnesAndThoseOfDestroyedObjectsStopWithoutAWord) {
    const LogCapture log;
    Object& two = create("two");
    Object& three = create("three");
    for (Object* object : {&one, &two, &three}) tween::move(*object, {4, 0, 0}, 1).ease(even).done([&] { ++ended; });
    // In the middle of a step, for one that is stepped later.
    tween::run(one, 0, [&](float) {
        tween::kill(two);
        destroy(&three);
    });
    tween::run(one, 0, [](float) { throw std::runtime_error("no such place"); });
    for (int i = 0; i < 5; ++i) frame();
    EXPECT_EQ(ended, 1);
    // One step of 4 * 0.25 before the kill, and none after it.
    expectNear(two.position(), {1, 0, 0});
    // A step that throws is logged once and not tried again in the later frames.
    EXPECT_EQ(log.count("no such place"), 1);
}

TEST_F(TweenTest, TurnsAndFollowsPathsAtAnEvenPace) {
    tween::lookAt(one, {5, 0, 0}, 0.25f);
    tween::lookAt(one, {0, 0, 0}, 0.25f).after(0.25f);  // where it stands: nothing to face
    frame();
    frame();
    expectNear(one.forward(), {1, 0, 0});

    tween::path(one, {{0, 0, 3}, {0, 0, 4}}, 1, 1).ease(even);
    frame();
    expectNear(one.position(), {0, 0, 1});
    expectNear(one.forward(), {0, 0, 1});
    frame();
    // Half the time is half of the whole 4 units; equal times for the two stretches would have put
    // it at 3.
    expectNear(one.position(), {0, 0, 2});
    frame();
    frame();
    expectNear(one.position(), {0, 0, 4});
}

}  // namespace
}  // namespace engine
