/*
 * Tells time as a 16:00 UTC start plus what was added and, while it runs, the steady time since
 * construction, which a change of the system's date can't disturb.
 */
#include "sample/server/clock.h"

namespace sample {

static std::chrono::microseconds afternoonOf(std::chrono::sys_days date) {
    return date.time_since_epoch() + std::chrono::hours(16);
}

Clock::Clock() : time_(afternoonOf(std::chrono::floor<std::chrono::days>(std::chrono::system_clock::now()))) {}

void Clock::standStill() {
    time_ = afternoonOf(std::chrono::year(2024) / 6 / 12);
    runs_ = false;
}

void Clock::advance(double seconds) {
    // Rounded to whole microseconds: 0.1 adds exactly 100000.
    time_ += std::chrono::round<std::chrono::microseconds>(std::chrono::duration<double>(seconds));
}

std::int64_t Clock::milliseconds() const {
    const auto passed = runs_ ? std::chrono::steady_clock::now() - started_ : std::chrono::nanoseconds(0);
    return std::chrono::floor<std::chrono::milliseconds>(time_ + passed).count();
}

}  // namespace sample
