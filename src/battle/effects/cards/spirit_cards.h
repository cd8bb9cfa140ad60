// The cards of wandering souls and of fallen elves.
#pragma once
#include "battle/effects/cards/skill_card.h"

namespace Korvane {

Soldiers spiritsOf(const KorTeam& side);  // its findable fighters whose souls wander
void wakeSpirit(const KorSoldier* s);     // at the next round's end

}  // namespace Korvane
