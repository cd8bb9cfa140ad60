// Date and time as the device's own clock shows them, where the player lives.
#pragma once
#include <chrono>
#include <optional>
#include <string>
#include <string_view>

namespace game::DeviceDate {

using Time = std::chrono::local_time<std::chrono::milliseconds>;
Time systemTime();
inline Time (*Now)() = systemTime;  // tests replace it

std::string ToText(std::chrono::local_seconds time);  // "2026-12-26 08:00:00"
std::optional<std::chrono::local_seconds> FromText(std::string_view text);

}  // namespace game::DeviceDate
