// Texts with fields, colour tags, count-downs and sizes. "[rrggbb]" opens a colour, "[-]" closes it.
#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/math.h"

namespace game::Utils {

// Fills in "{name}" fields: what the handler gives for the name, in the colour when there is one ("[ffffff]").
using FormatStrHandle = std::function<std::string(std::string_view name)>;
std::string GetFormatStr(std::string_view text, const FormatStrHandle& handle, std::string_view color);

// The same for texts whose buff and stat fields colour themselves: these get the colour handed over and stand in the
// default colour. "label_" and "dual_" fields stand as the handler gives them.
using FormatStrHandle3 = std::function<std::string(std::string_view name, std::string_view color)>;
std::string GetFormatStr(std::string_view text, const FormatStrHandle3& handle, std::string_view color,
                         std::string_view defaultColor);
// For lineup texts, where "Career" and "Count" colour themselves too.
std::string GetLineupFormatStr(std::string_view text, const FormatStrHandle3& handle, std::string_view color,
                               std::string_view defaultColor);

std::string ColorToString(engine::Color color);  // "rrggbb"
std::string RichTextByColor(std::string_view text, engine::Color color);
std::string RichTextByColor(std::string_view text, std::string_view color);  // leaves runs that have a colour

std::string WithThousands(std::int64_t number);  // "1,234,567"
std::string ToDoubleZeroString(int number);      // 5 -> "05"
std::string GetNormalCDString(int seconds);      // "59:59", "1:01:01"
std::string GetMinuteCDString(int seconds);      // hours and minutes: "01:05"
std::string GetFileSizeShow(std::int64_t bytes);

// The names of the digit sprites, run together; "/" is the sprite "l".
std::string GetNumberFontString(std::string_view text, std::string_view prefix);
inline std::string GetNumberFontString(std::int64_t number, std::string_view prefix) {
    return GetNumberFontString(std::to_string(number), prefix);
}

}  // namespace game::Utils
