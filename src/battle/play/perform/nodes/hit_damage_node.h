// One blow or healing on one fighter: its hit points change, a text rises, and it may die.
#pragma once
#include "battle/play/perform/fwd.h"
#include "engine/base/math.h"

namespace game {

// `flag` and `flag2` are the two words of the damage record. Ends at once unless there is a death to show.
NodePtr HitDamageNode(BattleActor& actor, int hurtValue, int flag, int flag2, engine::Vec3 dir);
// The death of one that was left without hit points but had something to do yet, unless it has been healed meanwhile.
NodePtr PutOffDeathNode(BattleActor& actor);

}  // namespace game
