// Nodes that take a fighter to another cell. Each changes the cell registry first and ends when the model has arrived.
// Cells are numbered as the player sees them; directions as the engine does, and -1 keeps the facing.
#pragma once
#include "battle/play/perform/fwd.h"

namespace game {

// These three wait until the cell is free. A path includes the target; without one the way is straight.
NodePtr BattleMoveNode(BattleActor& actor, int cell, int dir = -1, std::vector<int> path = {});
NodePtr BattleJumpNode(BattleActor& actor, int cell);
NodePtr BattleDrillGroundNode(BattleActor& actor, int cell);

NodePtr BattleDashNode(BattleActor& actor, int cell);
NodePtr BattleBackNode(BattleActor& actor, int cell);                 // knocked back: slides
NodePtr BattleJumpFlyNode(BattleActor& actor, int cell, int endDir);  // thrown back: an arc
NodePtr BattleAnimFlyNode(BattleActor& actor, int cell);              // retreats with a trail

// These two end at once.
NodePtr JustShowMoveNode(BattleActor& actor, int cell);  // puts it there
NodePtr PreSkillMoveNode(BattleActor& actor, int cell);  // where the skill that follows will take the fighter

}  // namespace game
