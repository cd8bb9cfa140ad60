// What the player meets when a purchase costs more than there is.
#pragma once
#include "core/attribute_name.h"

namespace game::GameUtils {

void OnCurrencyNotEnough(AttributeName attribute);

}  // namespace game::GameUtils
