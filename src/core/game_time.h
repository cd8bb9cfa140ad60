// The server's clock. Set at every login; in between it follows the device's counter, not its date.
#pragma once
#include <chrono>
#include <cstdint>

namespace game {

// A date as the server counts it: seconds since 1970-01-01 00:00:00, without any time zone.
using DateTime = std::chrono::sys_seconds;

namespace GameTime {

inline constexpr int daySecond = 86400, hourSecond = 3600;

void SetCurrentServerTime(std::int64_t milliseconds);
std::int64_t CurrentTime();       // seconds
std::int64_t CurrentMilliTime();  // milliseconds
DateTime ServerDataTime();
inline DateTime GetCurDataTime(std::int64_t second) { return DateTime(std::chrono::seconds(second)); }

double Time();         // real seconds since the start
float FixDeltaTime();  // the last frame's step of game time
void StopGame(bool stop);

inline int dayOfMonth(DateTime at) {
    return int(unsigned(std::chrono::year_month_day(std::chrono::floor<std::chrono::days>(at)).day()));
}
inline int dayOfWeek(DateTime at) {  // Sunday is 0
    return int(std::chrono::weekday(std::chrono::floor<std::chrono::days>(at)).c_encoding());
}

}  // namespace GameTime

struct TimeInterval {
    int day = -1;  // of the week, Sunday 0; negative: any
    DateTime from, end;
    bool IsInTime(DateTime now) const {
        return (day < 0 || day == GameTime::dayOfWeek(now)) && from <= now && now <= end;
    }
};

}  // namespace game
