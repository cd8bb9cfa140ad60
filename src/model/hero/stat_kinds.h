// The numbers that tables, models and battles share, and the names that tables and texts call them by.
#pragma once
#include <string>
#include <string_view>

#include "battle/engine/core/ids.h"

namespace game {

using Korvane::AbilityType;
using Korvane::BuffType;
using Korvane::CareerRace;
using Korvane::ParamType;
using Korvane::PropertyType;
using Korvane::SkillTargetType;
using Korvane::SkillType;

std::string ToString(PropertyType kind);                // "MaxHp"; its number when there is no such kind
PropertyType ParsePropertyType(std::string_view name);  // in any letter case; None when there is no such kind
// In this very letter case; -1 when there is no such one.
int FindPropertyType(std::string_view name);
int FindParamType(std::string_view name);
int FindBuffType(std::string_view name);

enum class PropertySetType { normal = 0, bianshen = 1 };  // the forms of a fighter; bianshen: transformed

// Where a stat comes from; a bit each.
enum class PropertyPart { basics = 1, additional = 2, partnerCloth = 4, pvp = 3, pve = 7 };

}  // namespace game
