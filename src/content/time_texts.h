// Seconds as the short texts of shops, buildings and events: "2 days 3 hours", "59:59".
#pragma once
#include <cstdint>
#include <string>

namespace game::GameUtils {

std::string GetShopTime(std::int64_t seconds);  // days and hours, hours and minutes, or "mm:ss"
std::string GetFormatTime(int seconds);         // seconds alone, or hours and minutes
std::string GetCompleteTime(int seconds);       // hours, if any, and at least 1 minute
std::string GetCompleteTime2(int seconds);      // hours alone, or at least 1 minute
std::string GetLongTime(int seconds);           // days, if any, and at least 1 hour
std::string GetDayLongTime(int seconds);        // days alone, or at least 1 hour
std::string GetSimpleTime(int seconds);         // "hh:mm:ss"
std::string GetLevelString(int level);

}  // namespace game::GameUtils
