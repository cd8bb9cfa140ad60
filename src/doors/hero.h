// The windows about heroes.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void OpenPartnerBook();
void OpenSelectRace(std::function<void()> changed);  // the race filter of hero lists

}  // namespace game::Door
