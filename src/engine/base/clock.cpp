/*
 * Advances game time once a frame, from the device's clock or a test value. Real time counts from
 * the first frame.
 */
#include "engine/base/clock.h"

#include <algorithm>
#include <ctime>

namespace engine {

double Clock::now() const {
    if (testing_) return test_;
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);  // runs on while the device sleeps
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

double Clock::realtime() const { return start_ < 0 ? 0 : now() - start_; }

void Clock::nextFrame() {
    const double at = now();
    if (start_ < 0) start_ = last_ = at;
    realDelta_ = float(at - last_);
    last_ = at;
    // The cap comes before the scale: a frame of 1 second at scale 2 advances the game by 0.33 * 2
    // = 0.66.
    delta_ = std::min(realDelta_, longestStep) * timeScale;
    game_ += delta_;
    ++frame_;
}

void Clock::useTestClock() {
    *this = Clock{};
    testing_ = true;
    start_ = 0;
    // That is 5,184,000 seconds, where neighbouring floats lie 0.5 apart.
    constexpr double weeks = 60 * 86400;
    test_ = last_ = game_ = weeks;
}

Clock& clock() {
    static Clock one;
    return one;
}

}  // namespace engine
