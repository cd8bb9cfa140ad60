// How currencies and other attributes of the player are shown.
#pragma once
#include <string>

#include "core/attribute_name.h"
#include "core/quality.h"

namespace game::GameUtils {

std::string GetAttributeIcon(AttributeName attribute);  // sprite name; empty when it has none
std::string GetAttributeName(AttributeName attribute);
std::string GetAttributeDes(AttributeName attribute);
QualityType GetAttributeQuality(AttributeName attribute);

}  // namespace game::GameUtils
