// Server times as dates, without any time zone.
#pragma once
#include <cstdint>
#include <string>

namespace game {

std::string DateText(std::int64_t seconds);      // "2024/06/12"
std::string DateTimeText(std::int64_t seconds);  // "2024/06/12 16:05:09"

}  // namespace game
