#include "kit/dates.h"

#include <ctime>

namespace game {

static std::string formatServerTime(std::int64_t seconds, bool withClock) {
    const std::time_t time = seconds;
    std::tm date{};
    char text[48];
    if (!gmtime_r(&time, &date)) return "";
    return {text, std::strftime(text, sizeof text, withClock ? "%Y/%m/%d %H:%M:%S" : "%Y/%m/%d", &date)};
}

std::string DateText(std::int64_t seconds) { return formatServerTime(seconds, false); }
std::string DateTimeText(std::int64_t seconds) { return formatServerTime(seconds, true); }

}  // namespace game
