// The abilities that have a choreography of their own. BattleAbilityFactory chooses among them.
#pragma once
#include "battle/play/perform/attacks/skill_node_base.h"

namespace game {

using AbilityNodePtr = Owned<AbilityNodeBase>;

// volleys.cpp
AbilityNodePtr NewSequenceBulletNode(const AbilityCast& cast);
AbilityNodePtr NewMultiBulletNode(const AbilityCast& cast);
AbilityNodePtr NewMultiTargetBulletNode(const AbilityCast& cast);
// elements.cpp
AbilityNodePtr NewTanSheThunderNode(const AbilityCast& cast);
AbilityNodePtr NewFireRingAttackNode(const AbilityCast& cast);
// rebirth_and_lead.cpp
AbilityNodePtr NewLunHuiNode(const AbilityCast& cast);
AbilityNodePtr NewAllSoldierMoveNode(const AbilityCast& cast);

}  // namespace game
