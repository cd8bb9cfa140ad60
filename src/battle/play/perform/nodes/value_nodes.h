// Nodes that change one thing about a fighter, a side or a cell, and end in the step in which they are entered.
#pragma once
#include "battle/play/perform/fwd.h"
#include "engine/base/math.h"

namespace NFMsg {
struct MsgBuffChange;
struct MsgMapInfo;
}  // namespace NFMsg

namespace game {

struct AbilityData;

// ---- Values
NodePtr BattleHPChange(BattleActor& actor, int change);
NodePtr ChangeHPNode(BattleActor& actor, int hp);       // the tallybook takes the value at once
NodePtr ChangeXueQiHPNode(BattleActor& actor, int hp);  // the second bar
NodePtr SPNode(BattleActor& actor, int sp);             // the shield; a gain shows as a text
NodePtr FloatNode(BattleActor& actor, const AbilityData& ability, engine::Vec3 dir);  // its name rises
NodePtr BattleAttackRangeChangeNode(BattleActor& actor, int range);                   // 0 keeps the range

// ---- Buffs
NodePtr ChangeActorBuffNode(BattleActor& actor, const NFMsg::MsgBuffChange& change);
NodePtr ChangeTeamBuffNode(const NFMsg::MsgBuffChange& change);
NodePtr ChangeTeamBuffCountUINode(bool isMyTeam, int count);

// ---- Looks
NodePtr BattleModelChangeNode(BattleActor& actor, bool changeFlg, BattleActor* attacker, int modelID, int configID);
NodePtr BattleModelScaleChange(BattleActor& actor, float scale, bool grow);
NodePtr BattleRotateChangeNode(BattleActor& actor, int dir);  // turns the model; the fighter's facing stays

// ---- Cells, as the engine numbers them
NodePtr BattleMapChangeNode(const NFMsg::MsgMapInfo& cell);
NodePtr BattleMapGridRoundChangeNode(int mapPos, int round);

}  // namespace game
