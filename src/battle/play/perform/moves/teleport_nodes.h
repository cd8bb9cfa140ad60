// Nodes in which fighters vanish and appear, or change places. Each changes the cell registry first.
// Cells are numbered as the player sees them; -1 is off the field.
#pragma once
#include "battle/play/perform/fwd.h"

namespace game {

struct EffectData;

// Into a portal and out of another.
NodePtr BattleTeleportNode(BattleActor& actor, int cell);
NodePtr BattleTeleportTwoNode(BattleActor& actor, int cell);     // waits until the fighter stands idle
NodePtr BattleYouHunTeleportNode(BattleActor& actor, int cell);  // a wandering soul flies ahead
// Gone for `waitTime` game seconds, with the effect at both ends.
NodePtr BattleEffectTeleportNode(BattleActor& actor, int cell, const EffectData* effect, float waitTime = 1);

// Without a partner these move the first fighter in the registry and fail.
NodePtr BattleChangeSoldierNode(BattleActor& a, BattleActor* b, int cellA);  // A takes the place of B, who leaves
NodePtr BattlePosChangeNode(BattleActor& a, BattleActor* b, int cellA, int cellB);  // an exchange in one step
NodePtr BattleNoChangePosNode(BattleActor& a, BattleActor* b);  // one that failed: both flash and stay

}  // namespace game
