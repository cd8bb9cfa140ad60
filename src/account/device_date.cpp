#include "account/device_date.h"

#include <cstdio>
#include <ctime>

namespace game::DeviceDate {

using namespace std::chrono;

Time systemTime() {
    const auto now = system_clock::now();
    const std::time_t seconds = system_clock::to_time_t(now);
    std::tm local{};
    localtime_r(&seconds, &local);
    return Time(duration_cast<milliseconds>(now.time_since_epoch())) + std::chrono::seconds(local.tm_gmtoff);
}

std::string ToText(local_seconds time) {
    const auto day = floor<days>(time);
    const year_month_day date(day);
    const hh_mm_ss clock(time - day);
    char text[40];
    std::snprintf(text, sizeof text, "%04d-%02u-%02u %02d:%02d:%02d", int(date.year()), unsigned(date.month()),
                  unsigned(date.day()), int(clock.hours().count()), int(clock.minutes().count()),
                  int(clock.seconds().count()));
    return text;
}

std::optional<local_seconds> FromText(std::string_view text) {
    int y, m, d, hour, minute, second, used = 0;
    const std::string whole(text);
    if (std::sscanf(whole.c_str(), "%4d-%2d-%2d %2d:%2d:%2d%n", &y, &m, &d, &hour, &minute, &second, &used) != 6 ||
        std::size_t(used) != whole.size())
        return std::nullopt;
    const year_month_day date = year(y) / month(unsigned(m)) / day(unsigned(d));
    if (!date.ok() || hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59)
        return std::nullopt;
    return local_days(date) + hours(hour) + minutes(minute) + seconds(second);
}

}  // namespace game::DeviceDate
