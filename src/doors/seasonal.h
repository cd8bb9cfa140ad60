// The seasonal events.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

bool IsInChristmasMatch();
bool CanQuitChristmas();  // false in the middle of its run
bool IsCollectWordsTime();
std::string SpringEventEnd();  // a date

}  // namespace game::Door
