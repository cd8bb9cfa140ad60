// What the sources of the schedule share.
#pragma once
#include "battle/play/perform/battle_schedule.h"
#include "engine/base/math.h"

namespace game {

struct AbilityData;

// Each becomes one entry of the queue, and uses its record up.
void PerformActionAttack(BattleSchedule& schedule, NFMsg::MsgActionAttack& attack, BattleQueueNode& queue);
void PerformActionAbilitys(BattleSchedule& schedule, NFMsg::MsgActionAbility& action, BattleQueueNode& queue);
// An attack on a target. `dir` is as the player sees it; -1: the attacker doesn't turn.
void InternalAtkAndSkill(BattleSchedule& schedule, NFMsg::MsgActionAttack& attack, int dir, const SkillData* skill,
                         BattleQueueNode& queue);

// The damages and actions of a record as they come, for when there is nobody to show causing them.
void AddBareRecord(BattleSchedule& schedule, std::int64_t attacker, const std::vector<NFMsg::MsgKorDamage>& damages,
                   ActionList& actions, BattleQueueNode& queue);

// Building records the facing; the model turns when a node plays.
void RecordFacing(BattleActor& actor, int dir);
engine::Vec3 CellPoint(int engineCell);  // zero: there is no such cell
NodePtr GetPosShowEffectNode(const std::vector<int>& effects, int engineCell);
NodePtr RowEffectOn(BattleActor* actor, int effect);  // none without such a row
NodePtr GetPerformAttrNode(const std::vector<NFMsg::MsgAttrChange>& attrs);

// The damages of each target one after the other, and the targets side by side.
class DamageChains {
public:
    explicit DamageChains(BattleSchedule& schedule) : schedule_(schedule) {}
    // Behind the creation of its target, if that is among the actions.
    void Add(std::int64_t attacker, const BattleDamage& damage, HitEffects effects, ActionList& actions);

    Owned<ParallelNode> all = ParallelNode::Get();
    ActorSet targets;

private:
    BattleSchedule& schedule_;
    std::vector<std::pair<std::int64_t, SequenceNode*>> chains_;
};

}  // namespace game
