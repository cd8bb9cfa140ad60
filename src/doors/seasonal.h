// The seasonal events.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

bool IsInChristmasMatch();
bool IsCollectWordsTime();
std::string SpringEventEnd();  // a date

}  // namespace game::Door
