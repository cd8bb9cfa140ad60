/*
 * Checks timers that count seconds or frames, and FrameAction, which gathers many requests into
 * few runs. TimerManager is static and moves only when Tick is called, so the fixture clears it
 * and each test steps the clock by hand. Callbacks add letters to one string, which shows both
 * whether and in which order they ran. Several tests tick once more than needed, to prove that
 * nothing fires again.
 */
#include "core/timers.h"

#include <gtest/gtest.h>

#include "core/deferred_actions.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"

namespace game {

struct Timers : testing::Test {
    Timers() {
        TimerManager::Clear();
        engine::clock().useTestClock();
    }
    // Time and frame move on before the timers look at them; a tick with no seconds still counts
    // as a frame.
    void tick(double seconds = 0) {
        engine::clock().advance(seconds);
        engine::clock().nextFrame();
        TimerManager::Tick();
    }
    TimerCtrl timers;
    std::string heard;
    std::function<void()> hear(std::string what) {
        return [this, what] { heard += what; };
    }
};

TEST_F(Timers, PeriodsCountFromTheTickThatFired) {
    timers.StartTimer(1, TimeMode::Loop, hear("l"));
    timers.StartTimer(2, TimeMode::Once, hear("o"));
    timers.StartFramer(3, TimeMode::Once, hear("f"));
    engine::clock().timeScale = 0;  // timers run on while the game is paused
    tick(1.3);
    EXPECT_EQ(heard, "l");
    tick(0.9);
    // At 2.2 seconds the loop stays silent: it fired at 1.3 and is due at 2.3. Counted from its
    // planned time it would have fired at 2.0.
    EXPECT_EQ(heard, "lo");
    tick(0.2);
    // At 2.4 seconds the loop is due again, and the frame timer sees its third tick.
    EXPECT_EQ(heard, "lolf");
    tick(0.5);
    EXPECT_EQ(heard, "lolf");
}

TEST_F(Timers, CallbacksMayStartAndRemoveTimers) {
    // The number is taken in advance, so the first callback can name a timer that is registered
    // only after it. Timers due in the same tick run in the order they were started, so the
    // removal comes in time.
    const std::int64_t other = TimerManager::GenerInstanceID();
    timers.StartFramer(1, TimeMode::Once, [&] {
        heard += "a";
        TimerManager::Remover(other);  // due in this very tick, but its owner may be gone
        const std::int64_t shortLived = TimerManager::StartFramer(0, TimeMode::Loop, hear("x"));
        TimerManager::Remover(shortLived);
        // Zero frames still means the next tick, not the current one, or a callback that restarts
        // itself would never let the tick end.
        timers.StartFramer(0, TimeMode::Once, hear("n"));
    });
    TimerManager::StartFramer(other, 1, TimeMode::Loop, hear("x"));
    tick();
    EXPECT_EQ(heard, "a");
    tick();
    tick();
    EXPECT_EQ(heard, "an");
}

TEST_F(Timers, AThrowingCallbackStopsNobody) {
    timers.StartFramer(1, TimeMode::Once, [] { throw std::runtime_error("no such hero"); });
    timers.StartFramer(1, TimeMode::Once, hear("b"));
    const engine::LogCapture log;
    tick();
    // The second tick shows that a one-time timer is gone even if its callback threw, since the
    // log still has one entry.
    tick();
    EXPECT_EQ(heard, "b");
    EXPECT_EQ(log.count("no such hero"), 1);
}

TEST_F(Timers, OneRegistrationPerId) {
    const std::int64_t id = timers.StartTimer(1, TimeMode::Once, hear("x"));
    // Starting again under the same number replaces the first registration, so "x" is not heard at
    // 1.5 seconds.
    timers.StartTimer(id, 2, TimeMode::Once, hear("y"));
    tick(1.5);
    EXPECT_EQ(heard, "");
    tick(1);
    EXPECT_EQ(heard, "y");
}

TEST_F(Timers, FrameActionRunsOnceForManyRequests) {
    int runs = 0;
    auto redraw = std::make_unique<FrameAction>();
    redraw->mianAction = [&] {
        // A request made during the run is kept for the next frame instead of being swallowed by
        // the one in progress.
        if (++runs == 1) redraw->FireAction();  // one more, in the frame after
    };
    for (int i = 0; i < 10; ++i) redraw->FireAction();
    EXPECT_EQ(runs, 0);
    tick();
    EXPECT_EQ(runs, 1);
    tick();
    tick();
    EXPECT_EQ(runs, 2);

    // Two requests lead to two runs in all: the first has come by 1.5 seconds, and the second
    // falls in the tick at 2 seconds.
    redraw->FireAction2();
    redraw->FireAction2();
    tick(1);
    tick(0.5);
    EXPECT_EQ(runs, 3);
    tick(0.5);
    EXPECT_EQ(runs, 4);

    redraw->FireAction();
    // Destroying the action withdraws its pending request, so nothing calls into it afterwards.
    redraw.reset();
    tick();
    EXPECT_EQ(runs, 4);
}

}  // namespace game
