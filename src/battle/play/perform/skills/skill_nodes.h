// The skills that have a choreography of their own. BattleSkillFactor chooses among them.
#pragma once
#include "battle/play/perform/attacks/skill_node_base.h"

namespace game {

using SkillNodePtr = Owned<SkillNodeBase>;

// strikes.cpp
SkillNodePtr NewCritAOEAttackNode(const SkillCast& cast);
// The landing cell isn't in the cast: the node reads SaveNextTargetPos from the user on entering,
// so it has to be set by then.
SkillNodePtr NewPremoveAttackNode(const SkillCast& cast);
SkillNodePtr NewHookAttackNode(const SkillCast& cast);
// Entering this node releases no hits; it puts an effect on the user that stays until the node is
// reset.
SkillNodePtr NewJianRenNode(const SkillCast& cast);
// staged_hits.cpp
SkillNodePtr NewShiZuDuNode(const SkillCast& cast);
SkillNodePtr NewBurnNode(const SkillCast& cast);
SkillNodePtr NewZhuiJianNode(const SkillCast& cast);
// Unlike the other staged skills, this one builds its whole timing in OnEnter as one tree of
// nodes, without a timer of its own.
SkillNodePtr NewMultipleSwordAttackNode(const SkillCast& cast);
// lines.cpp
SkillNodePtr NewLineEffectAttackNode(const SkillCast& cast);
SkillNodePtr NewMultiLineEffectNode(const SkillCast& cast);
SkillNodePtr NewYinLeiShuNode(const SkillCast& cast);
// star_wheel.cpp
SkillNodePtr NewStarWheelAttackNode(const SkillCast& cast);
// bounces.cpp
SkillNodePtr NewBounceBulletAttackNode(const SkillCast& cast);
SkillNodePtr NewBounceBulletAttackNodeParabola(const SkillCast& cast);
SkillNodePtr NewSeqenceBulletAttackNode(const SkillCast& cast);
// fans.cpp
SkillNodePtr NewSectorBulletAttackNode(const SkillCast& cast);
SkillNodePtr NewMultipleBulletAttackNode(const SkillCast& cast);
// clones.cpp
SkillNodePtr NewSingleCloneNode(const SkillCast& cast);
SkillNodePtr NewCreateCloneNode(const SkillCast& cast);

}  // namespace game
