// The tower of floors.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void OpenJiaLan();              // changes the stage, or tells the level that opens it
void OpenJiaLanShop(int item);  // the same, to this item
void StartNextJiaLanCombat();   // a random one of the four, with the first tower formation

// ---- for the tasks
std::string JiaLanLayerName(int layers);

}  // namespace game::Door
