// What the actions of a record, and those nested in them, are about.
#pragma once
#include "battle/play/perform/battle_damage.h"
#include "battle/play/perform/battle_queue_node.h"

namespace game {

// Of whichever kind an action is. One of no kind has no fighter and nothing nested.
std::int64_t SoldierOf(const NFMsg::BattleAction& action);
const ActionList& NestedActions(const NFMsg::BattleAction& action);

// The fighters that actions happen to. Who attacks isn't among them, and who moves only when asked for.
void GetActionListRelation(const ActionList& actions, ActorSet& actors, bool withMovers = false);
void GetActionListRelationPos(const ActionList& actions, CellSet& cells);
void GetDamageListRelation(const DamageList& damages, ActorSet& actors);
// Both of the first two.
void ClaimActions(const ActionList& actions, Claim& claim, bool withMovers = false);

// The creations of a list, then those nested in its actions.
std::vector<const NFMsg::MsgActionCreate*> GetCreateActionNode(const ActionList& actions);
// Takes one of these out, wherever it is nested. The other pointers are void afterwards.
std::optional<NFMsg::BattleAction> RemoveCreateActionNode(ActionList& actions, const NFMsg::MsgActionCreate* create);

}  // namespace game
