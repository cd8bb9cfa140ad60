// The main city.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

engine::Camera* CityCamera();  // none outside the city
void OpenMarket();

}  // namespace game::Door
