// Nodes that bring a fighter onto the field.
#pragma once
#include "battle/engine/core/ids.h"
#include "battle/play/perform/fwd.h"

namespace game {

// Shows an actor that was made hidden, a clone too. With `doScale` it grows for a second.
NodePtr BattleCreateNode(BattleActor& actor, bool doScale);

// How a fighter that the field knows already comes back.
struct ReCreation {
    int pos = -1, dir = -1;  // as the engine numbers them
    int hp = 0, maxHp = 0, hpcap = 0, sp = 0, xueqi = 0;
    Korvane::CreatType createType{};
};
NodePtr BattleReCreateNode(BattleActor& actor, const ReCreation& how);

NodePtr RebirthNode(BattleActor& target, int effectId);

}  // namespace game
