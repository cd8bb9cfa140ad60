// The main city.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

engine::Camera* CityCamera();   // none outside the city
std::vector<int> CityModels();  // the model rows it will show again: heroes, champions, herald, dragon
void OpenMarket();
void OpenPlayPreview();  // the overview of the ways to play
void OpenTestFights();

}  // namespace game::Door
