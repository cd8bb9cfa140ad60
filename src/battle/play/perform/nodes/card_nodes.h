// Nodes that change the player's hand. When a card's effect causes the change, they wait for the hand's animation.
// The first two are none when the record changes nothing.
#pragma once
#include "battle/play/perform/fwd.h"

namespace game {

NodePtr BattleSkillCardAdd(const BattleDamage& damage);     // its `cards`
NodePtr BattleSkillCardChange(const BattleDamage& damage);  // those of its `cardchanges` that are the player's
NodePtr BattleUseSkillRemoveSkillNode(std::int64_t skillID, int mp, int configID);  // a played card leaves and is paid
NodePtr BattleShowNoticeNode(bool isMy, std::int64_t useActor, int configID);       // the banner of a played card

}  // namespace game
