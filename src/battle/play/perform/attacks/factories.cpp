/*
 * Picks the node that shows a skill or an ability, and reads effect ids and the damage delay from
 * their table rows. For a skill, its own type is tried first and the type in its action row
 * second. For an ability, a perform type worked out from its id and type comes first, and two
 * further types are looked up after that. The getters accept a missing row, because actionOr puts
 * one shared empty row in its place.
 */
#include "battle/play/perform/attacks/factories.h"

#include "battle/engine/core/effect_ids.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/perform/abilities/ability_nodes.h"
#include "battle/play/perform/effect_show_nodes.h"
#include "battle/play/perform/row_effects.h"
#include "battle/play/perform/skills/skill_nodes.h"
#include "model/rows.h"

namespace game {

// A missing action row reads as one that names nothing.
static const SkillActionData& actionOr(const SkillActionData* action) {
    // Static because GetReleaseEffectId returns a reference into this row, which has to outlive
    // the call.
    static const SkillActionData none{};
    return action ? *action : none;
}

namespace BattleSkillFactor {

static SkillNodePtr bySkillType(const SkillCast& cast) {
    using enum Korvane::SkillType;
    // A table number that matches no enumerator can be cast all the same and ends in the default,
    // as does a type without a node here. The null lets GetPerformNode go on to the action type.
    switch (Korvane::SkillType(cast.skill.skillType)) {
        case CritAttackRange: return NewCritAOEAttackNode(cast);
        case DieYingZhan: return NewPremoveAttackNode(cast);
        case Illusion: return NewSingleCloneNode(cast);
        case TheDemonTime: return NewCreateCloneNode(cast);
        case FuLu: return NewHookAttackNode(cast);
        case StarWheel: return NewStarWheelAttackNode(cast);
        case Burn: return NewBurnNode(cast);
        case ZhuiJian: return NewZhuiJianNode(cast);
        case GodKill: return NewMultiLineEffectNode(cast);
        case GasBomb: return NewBounceBulletAttackNodeParabola(cast);
        case JianRen: return NewJianRenNode(cast);
        case YinLeiShu: return NewYinLeiShuNode(cast);
        default: return nullptr;
    }
}

static SkillNodePtr byActionType(const SkillCast& cast) {
    using enum SkillActionType;
    // Not each action type has a node: Normal, Bullet, the three thunders, FuLu and
    // ActorBulletLine end in the default. The hook is chosen by the skill type in bySkillType
    // instead.
    switch (SkillActionType(cast.action.skilActionType)) {
        case BulletLine: return NewLineEffectAttackNode(cast);
        case HaoHanXingChen: return NewSectorBulletAttackNode(cast);
        case TanShe: return NewBounceBulletAttackNode(cast);
        case ShiJianZhiYI: return NewMultipleSwordAttackNode(cast);
        case LunHuiZhiRen: return NewMultipleBulletAttackNode(cast);
        case ZhiLiaoBo: return NewSeqenceBulletAttackNode(cast);
        case ShiZu: return NewShiZuDuNode(cast);
        default: return nullptr;
    }
}

Owned<SkillNodeBase> GetPerformNode(BattleSchedule& schedule, BattleActor* user, const SkillData* skill,
                                    std::int64_t target, std::int64_t protector, int count) {
    const SkillActionData* action = GetAction(skill);
    // Covers a null skill as well, since GetAction returns null for it, so both dereferences below
    // are valid. A skill without an action row gets no node even if bySkillType lists its type.
    if (!action) return nullptr;
    const SkillCast cast{schedule, user, *skill, *action, target, protector, count};
    SkillNodePtr node = bySkillType(cast);
    // The action type is asked only when the skill type gave nothing, so a type listed in
    // bySkillType wins over whatever the action row says.
    return node ? std::move(node) : byActionType(cast);
}

const SkillActionData* GetAction(const SkillData* skill) {
    return skill ? row<SkillActionData>(skill->actionID) : nullptr;
}

SkillActionType GetActionType(const SkillData* skill) {
    return SkillActionType(actionOr(GetAction(skill)).skilActionType);
}

bool useModelAttackType(const SkillData* skill) { return actionOr(GetAction(skill)).useModelAttackType > 0; }

float GetDamageDelay(const SkillData* skill) { return actionOr(GetAction(skill)).damageDelay; }

int GetDamageEffectId(const BattleActor* actor, const SkillData* skill) {
    // Once there is a skill, its action row decides alone: a 0 in the row stays 0, whatever effect
    // the actor has. With neither skill nor actor the empty row answers.
    return !skill && actor ? actor->DamageEffecId() : actionOr(GetAction(skill)).damageEffectID;
}

int GetHealEffectId(const BattleActor*, const SkillData* skill) { return actionOr(GetAction(skill)).healEffectID; }

int GetBulletEffectId(const BattleActor* actor, const SkillData* skill) {
    const int own = actionOr(GetAction(skill)).bulletEffectID;
    // Unlike the damage effect, a 0 falls back to the actor even when there is a skill. With 0 in
    // the row and 15 at the actor the result is 15; with 8 in the row it is 8.
    return own == 0 && actor ? actor->BulletEffectId() : own;
}

int GetFirstReleaseEffectId(const BattleActor*, const SkillData* skill) {
    const std::vector<int>& ids = actionOr(GetAction(skill)).ReleaseEffectIDs;
    // An empty list gives 0, the id that stands for no effect, because front() on it would be
    // undefined.
    return ids.empty() ? 0 : ids.front();
}

NodePtr GetDamageEffectNode(std::int64_t attacker, BattleActor* target, int effect) {
    if (effect == 0) return nullptr;
    const EffectData* hit = RowEffect::Row(effect);
    Owned<EffectShowNode> show = NodePool::GetNode<EffectShowNode>(hit, target);
    // The row is tested because an id other than 0 may have none; the node and the wait are made
    // in that case too. The attacker matters only for the kinds of rotation that depend on another
    // fighter.
    if (hit && GameUtils::IsOtherTargetRotation(EffectRotation(hit->rotType))) show->SetOtherActor(attacker);
    return Parallel(std::move(show), WaitTimeNode(0.2f));
}

}  // namespace BattleSkillFactor

namespace BattleAbilityFactory {

static const SkillActionData& actionOf(const AbilityData* ability) {
    // A null ability and an ability without an action row come out the same, as the empty row, so
    // the getters below need no test of their own for it.
    return actionOr(ability ? row<SkillActionData>(ability->actionID) : nullptr);
}

AbilityPerformType GetPerformType(Korvane::AbilityType type) {
    using enum Korvane::AbilityType;
    switch (type) {
        case ZheYi: return AbilityPerformType::SeqBulletAppend;
        case ShiSan:
        case ShenJian: return AbilityPerformType::MultiBullet;
        case MultiAttack:
        case DuoFa:
        case Suppress: return AbilityPerformType::MultiTargetBullet;
        default: return AbilityPerformType::Normal;
    }
}

AbilityPerformType GetPerformType(const AbilityData& ability) {
    constexpr int fireRingAbility = 30013;
    const auto type = Korvane::AbilityType(ability.abilityType);
    // The order counts: ability 30013 is a fire ring whatever its type. The two thunder types are
    // caught here as well, because the lookup by type alone would call them Normal.
    if (ability.id == fireRingAbility) return AbilityPerformType::FireRing;
    if (type == Korvane::AbilityType::AttackTanSheThunder || type == Korvane::AbilityType::LeiGuangSix)
        return AbilityPerformType::TanSheThunder;
    return GetPerformType(type);
}

Owned<AbilityNodeBase> GetPerformNode(BattleSchedule& schedule, BattleActor* owner, const AbilityData* ability) {
    if (!ability) return nullptr;
    // Unlike a skill, an ability needs no action row to get its node.
    const AbilityCast cast{schedule, owner, *ability};
    switch (GetPerformType(*ability)) {
        case AbilityPerformType::FireRing: return NewFireRingAttackNode(cast);
        case AbilityPerformType::SeqBulletAppend: return NewSequenceBulletNode(cast);
        case AbilityPerformType::MultiBullet: return NewMultiBulletNode(cast);
        case AbilityPerformType::MultiTargetBullet: return NewMultiTargetBulletNode(cast);
        case AbilityPerformType::TanSheThunder: return NewTanSheThunderNode(cast);
        default: break;
    }
    // Reached when the perform type is Normal, so a type handled above can't arrive here.
    // EffectAttack has no case either, but GetPerformType doesn't return it.
    switch (Korvane::AbilityType(ability->abilityType)) {
        case Korvane::AbilityType::LunHui: return NewLunHuiNode(cast);
        case Korvane::AbilityType::Lead: return NewAllSoldierMoveNode(cast);
        default: return nullptr;
    }
}

int GetBulletEffectId(const AbilityData* ability) {
    // With 7 in the ability and 12 in its action row the result is 7; with 0 in the ability it is
    // 12. A 0 in the ability therefore can't switch off an effect that the action row names.
    return ability && ability->bulletEffectID != 0 ? ability->bulletEffectID : actionOf(ability).bulletEffectID;
}

int GetDamageEffectId(const AbilityData* ability) {
    return ability && ability->damageEffectID != 0 ? ability->damageEffectID : actionOf(ability).damageEffectID;
}

// Only the action row is read for healing; the ability's own row isn't consulted.
int GetHealEffectId(const AbilityData* ability) { return actionOf(ability).healEffectID; }

const std::vector<int>& GetReleaseEffectId(const AbilityData* ability) {
    // Both branches are existing lists, so no copy is made. The reference points into the ability,
    // its action row or the shared empty row, and is good for as long as that row is.
    return ability && !ability->ReleaseEffectIDs.empty() ? ability->ReleaseEffectIDs
                                                         : actionOf(ability).ReleaseEffectIDs;
}

}  // namespace BattleAbilityFactory

}  // namespace game
