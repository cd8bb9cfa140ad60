// What windows tell of a kind of hero.
#pragma once
#include "model/fwd.h"

namespace game {

PartnerPtr OwnOrNewHero(int config);  // the player's own, or else one with a star. None: there is no such hero
void ExplainMoveRange(), ExplainAttackRange();

}  // namespace game
