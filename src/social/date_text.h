#pragma once
#include <string>

#include "core/game_time.h"

namespace game {

std::string DateText(DateTime time, bool withSeconds = false);  // "2024/05/02 10:00"

}  // namespace game
