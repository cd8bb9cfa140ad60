// What windows tell of a kind of hero.
#pragma once
#include <string>

#include "model/fwd.h"
#include "model/hero/stat_kinds.h"

namespace game {

PartnerPtr OwnOrNewHero(int config);  // the player's own, or else one with a star. None: there is no such hero

// The tips behind a hero's values.
void ExplainStat(PropertyType stat);
void ExplainMoveRange(), ExplainAttackRange();
std::string GreenIfRaised(int range, int plain);

}  // namespace game
