// The tower of floors.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void OpenJiaLan();  // tells the level that opens it, or asks the server
engine::Subscription OnJiaLanLoaded(std::function<void()> then);
void EnterJiaLanShop(int item);  // changes the stage
void StartNextJiaLanCombat();    // a random one of the four, with the first tower formation

// ---- for the city
void EnterJiaLan();  // changes the stage

// ---- for the tasks
std::string JiaLanLayerName(int layers);

}  // namespace game::Door
