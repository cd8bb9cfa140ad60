// The server's own time. It starts at 16:00, when the modes that open in the afternoon are open.
#pragma once
#include <chrono>
#include <cstdint>

namespace sample {

class Clock {
public:
    static constexpr std::int64_t minute = 60, hour = 3600, day = 86400;

    Clock();  // today, and it runs
    // For tests and walks: Wednesday, 12 June 2024, and only advance() moves it. Call it before anybody signs in.
    void standStill();
    bool runs() const { return runs_; }
    void advance(double seconds);

    std::int64_t now() const { return milliseconds() / 1000; }  // seconds since 1970, as messages count them
    std::int64_t today() const { return now() / day * day; }    // when the day began
    std::int64_t milliseconds() const;

private:
    std::chrono::microseconds time_;  // at the start, and what was added
    std::chrono::steady_clock::time_point started_ = std::chrono::steady_clock::now();
    bool runs_ = true;
};

}  // namespace sample
