// The nodes of what a fighter does: it moves, appears, strikes, shoots.
#include "battle/engine/core/effect_ids.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/perform/attacks/attack_node.h"
#include "battle/play/perform/attacks/factories.h"
#include "battle/play/perform/attacks/thunder_nodes.h"
#include "battle/play/perform/bullets/bullet_nodes.h"
#include "battle/play/perform/effect_show_nodes.h"
#include "battle/play/perform/moves/move_nodes.h"
#include "battle/play/perform/moves/teleport_nodes.h"
#include "battle/play/perform/nodes/anim_nodes.h"
#include "battle/play/perform/nodes/create_nodes.h"
#include "battle/play/perform/row_effects.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"

namespace game {

// ---- moves

NodePtr BattleActor::GetMoveNode(int pos, int dir, std::vector<int> path) {
    return BattleMoveNode(*this, pos, dir, std::move(path));
}

NodePtr BattleActor::GetJumpNode(int pos) {
    enum JumpType { digs = 1, teleports = 2 };
    switch (mModel->jumpType) {
        case digs: return BattleDrillGroundNode(*this, pos);
        case teleports: return BattleTeleportNode(*this, pos);
        default: return BattleJumpNode(*this, pos);
    }
}

NodePtr BattleActor::GetDashNode(int pos) { return BattleDashNode(*this, pos); }
NodePtr BattleActor::GetFlybackNode(int pos) { return BattleBackNode(*this, pos); }
NodePtr BattleActor::GetSkillbackNode(int pos) { return BattleAnimFlyNode(*this, pos); }
NodePtr BattleActor::GetTeletportNode(int pos) { return BattleTeleportNode(*this, pos); }
NodePtr BattleActor::GetTeletportTwoNode(int pos) { return BattleTeleportTwoNode(*this, pos); }
NodePtr BattleActor::GetYouHunTeletportNode(int pos) { return BattleYouHunTeleportNode(*this, pos); }
NodePtr BattleActor::GetPreMoveNode(int pos) { return PreSkillMoveNode(*this, pos); }

NodePtr BattleActor::GetChangeSoldierNode(BattleActor* a, BattleActor* b, int posA) {
    return a ? BattleChangeSoldierNode(*a, b, posA) : nullptr;
}
NodePtr BattleActor::GetChangePosNode(BattleActor* a, BattleActor* b, int posA, int posB) {
    return a ? BattlePosChangeNode(*a, b, posA, posB) : nullptr;
}
NodePtr BattleActor::GetNoChangePosNode(BattleActor* a, BattleActor* b) {
    return a ? BattleNoChangePosNode(*a, b) : nullptr;
}

// ---- entrances, and the last bow

NodePtr BattleActor::GetCreateNode(bool doScale) { return BattleCreateNode(*this, doScale); }
NodePtr BattleActor::GetCreateCloneNode(bool doScale) { return BattleCreateNode(*this, doScale); }

NodePtr BattleActor::GetReCreateNode(int pos, int hp, int maxHp, int dir, int createType, int hpCap, int sp,
                                     int xueqi) {
    MaxHp = std::max(maxHp, 0);  // now, since the tallybook holds nothing above it
    mTallybook.SetHpCap(hpCap);
    mTallybook.SetHp(hp);
    return BattleReCreateNode(*this, {pos, dir, hp, maxHp, hpCap, sp, xueqi, Korvane::CreatType(createType)});
}

NodePtr BattleActor::GetWinNode() { return Parallel(BattleWinNode(*this), WaitTimeNode(BattleConst::BATTLE_WIN_TIME)); }

// ---- attacks

Owned<AttackNode> BattleActor::GetSkillNode(BattleActor* target, const SkillData* skill, bool rotate,
                                            BattleActor* protector, Vec3 targetPos) {
    return GetActorActionNode(target, BattleSkillFactor::GetAction(skill), rotate, targetPos, protector);
}

Owned<AttackNode> BattleActor::GetAbilityNode(BattleActor* target, const AbilityData* ability, bool rotate,
                                              Vec3 targetPos, BattleActor* protector) {
    const auto* action = ability && ability->actionID ? row<SkillActionData>(ability->actionID) : nullptr;
    return GetActorActionNode(target, action, rotate, targetPos, protector);
}

Owned<AttackNode> BattleActor::GetActorActionNode(BattleActor* target, const SkillActionData* action, bool rotate,
                                                  Vec3 targetPos, BattleActor* protector) {
    constexpr int shooterThatAlsoStrikes = 406;
    const bool checksRange = mModel->id == shooterThatAlsoStrikes;
    Owned<AttackNode> attack =
        checksRange ? NodePool::GetNode<RangeCheckAttackNode>() : NodePool::GetNode<AttackNode>();
    const std::string clip = action && !action->aniName.empty() ? action->aniName : BattleConst::DEFAULT_ATK_ANIM;
    if (target)
        attack->SetAttacker(this, target, clip, protector);
    else
        attack->SetAttacker(this, targetPos, clip, protector);
    attack->SetRotationTo(rotate);
    if (!action && !checksRange) attack->CheckAttackEffect();
    if (clip == BattleConst::DEFAULT_ATK_ANIM && !mModel->attackSound.empty())
        attack->SetSound(mModel->attackSound, mModel->attackSoundType);
    return attack;
}

NodePtr BattleActor::GetPrepareEffectNode(const SkillData* skill) {
    const SkillActionData* action = BattleSkillFactor::GetAction(skill);
    std::vector<int> effects = action ? action->ReleaseEffectIDs : std::vector<int>();
    if (effects.empty() && mModel->castEffectID) effects = {mModel->castEffectID};
    if (effects.empty()) return nullptr;
    return Parallel(GetAbilityEffectNode(effects), WaitTimeNode(0.2f));
}

NodePtr BattleActor::GetAbilityEffectNode(const std::vector<int>& effectIds) {
    return NodePool::GetNode<EffectShowNodeEx>(effectIds, this);
}

// ---- bullets and lightning

Owned<ActorBulletNode> BattleActor::GetBulletNode(BattleActor* target, int bulletEffectId) {
    static const EffectData nothing{};
    const EffectData* effect = RowEffect::Row(bulletEffectId ? bulletEffectId : BulletEffectId());
    if (!effect) effect = &nothing;
    auto bullet = NodePool::GetNode<ActorBulletNode>();
    bullet->SetBullet(effect);
    bullet->SetBulletPath(this, target);
    if (effect->path.empty() && mActor) bullet->SetBodyBullet(mActor->GetBodyBullet());
    return bullet;
}

Owned<ActorBulletNode> BattleActor::GetBulletNode(BattleActor* target, const SkillActionData* action) {
    const auto* shape = ReadyToChangeModel && !HasChangeModel ? row<ModelData>(mChangeModelId) : nullptr;
    auto bullet = GetBulletNode(target, shape ? shape->bulletEffectID : action ? action->bulletEffectID : 0);
    bullet->SetScale(BaseScale);
    if (action && action->skillBulletSpeed != 0) bullet->SetSpeed(action->skillBulletSpeed);
    if (action && action->skillEase) bullet->SetEase(Ease::Type(action->skillEase));
    return bullet;
}

Owned<BattleThunderNode> BattleActor::GetThunderNode(BattleActor* target, const SkillData* skill, float delay) {
    const SkillActionData* action = BattleSkillFactor::GetAction(skill);
    const EffectData* effect = RowEffect::Row(action ? action->bulletEffectID : BulletEffectId());
    auto thunder = NodePool::GetNode<BattleThunderNode>();
    thunder->SetTarget(this, target);
    thunder->SetEffect(effect);
    if (effect) thunder->SetSound(effect->sound);
    thunder->SetWaitTime(delay > 0 ? delay : 0.1f);
    thunder->SetSkill(skill);
    return thunder;
}

Owned<BattleThunderNode> BattleActor::GetThunderNode(BattleActor* target, const AbilityData& ability) {
    auto thunder = NodePool::GetNode<BattleThunderNode>();
    thunder->SetTarget(this, target);
    thunder->SetEffect(RowEffect::Row(ability.bulletEffectID ? ability.bulletEffectID : BulletEffectId()));
    thunder->SetWaitTime(0.5f);
    return thunder;
}

NodePtr BattleActor::GetAbilityPerformNode(const AbilityData& ability, int bulletEffectId, Vec3 endPos) {
    if (ability.abilityType != int(AbilityType::CreateBomb)) return nullptr;
    auto bomb = NodePool::GetNode<CommonBulletNode>();
    if (const EffectData* effect = RowEffect::Row(bulletEffectId))
        bomb->SetBullet(RowEffect::PoolPath(effect));
    else if (const auto body = mActor ? mActor->GetBodyBullet() : std::nullopt)
        bomb->SetBullet(*body);
    else
        bomb->SetBullet(RowEffect::PoolPath(RowEffect::Row(BulletEffectId())), {}, true);
    bomb->SetBulletEndPos(Model(), endPos);
    bomb->SetBulletPathTrail(Bullet::BulletPathTrail::parabolaRotate, 2);
    return bomb;
}

}  // namespace game
