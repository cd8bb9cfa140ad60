// The colours of item and hero qualities.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/math.h"

namespace game {

enum class QualityType { None = 0, White = 1, Green = 2, Blue = 3, Purple = 4, Orange = 5, Red = 6 };

namespace GameUtils {

engine::Color GetQualityColor(QualityType quality);        // white for a number that is none of them
std::string_view GetQualityColorStr(QualityType quality);  // "[39e12f]"; green differs a little from the colour
std::string GetColorFormatString(std::string_view text, engine::Color color);

}  // namespace GameUtils

}  // namespace game
