#include "social/date_text.h"

#include <cstdio>

namespace game {

std::string DateText(DateTime time, bool withSeconds) {
    const auto day = std::chrono::floor<std::chrono::days>(time);
    const std::chrono::year_month_day date(day);
    const std::chrono::hh_mm_ss clock(time - day);
    char text[64];
    std::snprintf(text, sizeof text, "%04d/%02u/%02u %02d:%02d:%02d", int(date.year()), unsigned(date.month()),
                  unsigned(date.day()), int(clock.hours().count()), int(clock.minutes().count()),
                  int(clock.seconds().count()));
    const std::string_view whole(text);
    return std::string(withSeconds ? whole : whole.substr(0, whole.rfind(':')));
}

}  // namespace game
