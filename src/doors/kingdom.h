// The player's kingdom and the stronghold war.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

std::string KingdomName();  // empty without one
int KingdomTechLevel(int technology);
std::int64_t KingdomID();  // below 1: the player has none
void OpenKingdom();
void OpenKingdomMarket();

}  // namespace game::Door
