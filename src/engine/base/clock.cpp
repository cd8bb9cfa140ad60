#include "engine/base/clock.h"

#include <algorithm>
#include <chrono>

namespace engine {

double Clock::now() const {
    if (testing_) return test_;
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

float Clock::realtime() const { return start_ < 0 ? 0 : float(now() - start_); }

void Clock::nextFrame() {
    const double at = now();
    if (start_ < 0) start_ = last_ = at;
    realDelta_ = float(at - last_);
    last_ = at;
    delta_ = std::min(realDelta_, longestStep) * timeScale;
    game_ += delta_;
    time_ = float(game_);
    ++frame_;
}

void Clock::useTestClock() {
    *this = Clock{};
    testing_ = true;
    start_ = 0;
}

Clock& clock() {
    static Clock one;
    return one;
}

}  // namespace engine
