// The nodes of what happens to a fighter: hurts and what carries them, buffs, changes of shape.
#include "battle/engine/core/effect_ids.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/attacks/thunder_nodes.h"
#include "battle/play/perform/bullets/bullet_nodes.h"
#include "battle/play/perform/effect_show_nodes.h"
#include "battle/play/perform/nodes/anim_nodes.h"
#include "battle/play/perform/nodes/hit_damage_node.h"
#include "battle/play/perform/nodes/value_nodes.h"
#include "battle/play/perform/row_effects.h"
#include "battle/play/records/damage_flags.h"
#include "model/rows.h"
#include "schema/battle.wire.h"

namespace game {

namespace {

using Flag = KorDamageFlag;
using Flag2 = KorDamageFlag2;

constexpr int strayArrowAction = 10001, featherAction = 10002;  // liushi, zheyi
constexpr int thunderBullet = 535, thunderHit = 536, ballStrike = 505, ballStrikeInArea = 548;
constexpr int growthEffect = 59;
constexpr int mostStacks = 100;  // a higher count flashes a buff of the side

bool has(const Hurt& hurt, Flag flag) { return HasFlag(hurt.flags, flag); }
bool has(const Hurt& hurt, Flag2 flag) { return HasFlag2(hurt.flags2, flag); }
template <class... Flags> bool hasAny(const Hurt& hurt, Flags... flags) { return (has(hurt, flags) || ...); }

// A record without a value may still have something to say.
bool hasText(const Hurt& hurt) {
    return hasAny(hurt, Flag::dodge, Flag::dalay, Flag::daduan, Flag::gebulin, Flag2::tunshi, Flag2::mohun,
                  Flag2::wufahuifu, Flag2::lianhun, Flag2::useskillfail, Flag2::daiding, Flag2::mianyi);
}

void book(const Hurt& hurt, BattleTallybook& tallybook) {
    if (has(hurt, Flag2::lingti)) return tallybook.SetHp(1);  // a spirit has that much, whatever happens to it
    if (has(hurt, Flag2::xishou)) return;                     // absorbed
    if (has(hurt, Flag2::shangzhi)) return tallybook.SetHpCap(tallybook.hpcap() + hurt.value);
    tallybook.SetHp(tallybook.hp() - hurt.value);
}

NodePtr reactionTo(const Hurt& hurt, BattleActor& actor) {
    if (hasAny(hurt, Flag2::shangzhi, Flag2::shangzhi2)) return nullptr;
    if (has(hurt, Flag::jiaohua)) return NodePool::GetNode<AnimNode>(&actor, "win");
    if (has(hurt, Flag::gedang) && actor.HasAnimClip(BattleConst::DEFAULT_GEDANG_ANIM))
        return NodePool::GetNode<AnimImmediatelyNode>(&actor, BattleConst::DEFAULT_GEDANG_ANIM);
    if (hurt.value < 1 || hasAny(hurt, Flag::fanshang, Flag::suming)) return nullptr;
    return NodePool::GetNode<AnimImmediatelyNode>(&actor, "hit");
}

int effectBefore(const Hurt& hurt) {
    if (has(hurt, Flag::fuhuo) && hurt.value < 0) return BattleConst::DEFAULT_FUHUO_EFFECT;
    return has(hurt, Flag::sidou) ? BattleConst::DEFAULT_SIDOU_EFFECT : 0;
}

template <class Carrier>
CarriedHurt carriedBy(Owned<Carrier> carrier, BattleActor& target, const Hurt& hurt, int damageEffectId = 0) {
    carrier->AddNode(&target, target.GetHurtNode(hurt));
    ContainerNode* container = carrier.get();
    return {std::move(carrier), container, damageEffectId};
}

CarriedHurt uncarried(Owned<ParallelNode> hurt, int damageEffectId) {
    ContainerNode* container = hurt.get();
    return {std::move(hurt), container, damageEffectId};
}

Owned<ActorBulletNode> bulletBetween(BattleActor& from, BattleActor& to, const EffectData* effect) {
    auto bullet = NodePool::GetNode<ActorBulletNode>();
    bullet->SetBullet(effect);
    bullet->SetBulletPath(&from, &to);
    return bullet;
}

const SkillActionData& fixedAction(int id) {
    static const SkillActionData nothing{};
    const auto* found = expectedRow<SkillActionData>(id);
    return found ? *found : nothing;
}

}  // namespace

NodePtr BattleActor::GetHurtNode(const Hurt& hurt) {
    if (has(hurt, Flag2::hudunzhi)) return SPNode(*this, hurt.value);
    book(hurt, mTallybook);
    if (!hurt.value && !hasText(hurt)) return nullptr;
    logicDead = IsTallybookDead() && !hasAny(hurt, Flag::busi, Flag::sidou, Flag2::lingti) && !IsSpirit();

    NodePtr shown =
        Parallel(reactionTo(hurt, *this), HitDamageNode(*this, hurt.value, hurt.flags, hurt.flags2, Vec3(hurt.dir, 0)),
                 WaitTimeNode(0.2f));
    const EffectData* effect = RowEffect::Row(effectBefore(hurt));
    if (!effect) return shown;
    return Sequence(NodePool::GetNode<EffectShowNode>(effect, this), std::move(shown));
}

// ---- hurts that something carries

CarriedHurt BattleActor::GetDeadDrainHurtNode(BattleActor& attacker, int bulletEffectId, const Hurt& hurt) {
    auto drain = NodePool::GetNode<ActorEffectDrainNode>();
    drain->SetBullet(RowEffect::Row(bulletEffectId), true);
    drain->SetBulletPath(&attacker, this);
    return carriedBy(std::move(drain), *this, hurt);
}

CarriedHurt BattleActor::GetLiushiHurtNode(BattleActor& attacker, const Hurt& hurt) {
    const SkillActionData& action = fixedAction(strayArrowAction);
    auto bullet = bulletBetween(attacker, *this, RowEffect::Row(action.bulletEffectID));
    bullet->SetEase(Ease::Type(action.skillEase));
    if (action.skillBulletSpeed != 0) bullet->SetSpeed(action.skillBulletSpeed);
    return carriedBy(std::move(bullet), *this, hurt, action.damageEffectID);
}

CarriedHurt BattleActor::GetZheYiHurtNode(BattleActor& attacker, const Hurt& hurt) {
    const SkillActionData& action = fixedAction(featherAction);
    auto bullet = bulletBetween(attacker, *this, RowEffect::Row(action.bulletEffectID));
    bullet->SetSpeed(7);
    return carriedBy(std::move(bullet), *this, hurt, action.damageEffectID);
}

// DuoFa: one of several shots at once, so a part of the body flies as a copy.
CarriedHurt BattleActor::GetDuoFaHurtNode(BattleActor& attacker, const Hurt& hurt) {
    static const EffectData toCenter{.place = int(EffectPlace::center)};
    const EffectData* effect = RowEffect::Row(attacker.BulletEffectId());
    const bool hasLook = effect && !effect->path.empty();
    const auto body = !hasLook && attacker.mActor ? attacker.mActor->GetNewBodyBullet() : std::nullopt;
    if (!body && !attacker.BulletEffectId()) return uncarried(Parallel(GetHurtNode(hurt)), DamageEffecId());
    auto bullet = bulletBetween(attacker, *this, effect ? effect : &toCenter);
    bullet->SetBodyBullet(body);
    return carriedBy(std::move(bullet), *this, hurt, DamageEffecId());
}

CarriedHurt BattleActor::GetEffectHurtNode(BattleActor& attacker, int bulletEffectId, const Hurt& hurt) {
    auto thunder = NodePool::GetNode<BattleThunderNode>();
    thunder->SetTarget(&attacker, this);
    thunder->SetEffect(RowEffect::Row(bulletEffectId ? bulletEffectId : BulletEffectId()));
    return carriedBy(std::move(thunder), *this, hurt);
}

CarriedHurt BattleActor::GetThunderHurtNode(BattleActor& attacker, const Hurt& hurt) {
    auto bullet = bulletBetween(attacker, *this, RowEffect::Row(thunderBullet));
    bullet->SetSpeed(2 * glm::distance(attacker.GetBasePostion(), GetBasePostion()));  // half a second, however far
    return carriedBy(std::move(bullet), *this, hurt, thunderHit);
}

CarriedHurt BattleActor::GetThunderHurtNode2(BattleActor& attacker, const Hurt& hurt) {
    auto bolt = NodePool::GetNode<ThunderBulletNode>();
    bolt->SetPath(&attacker, this);
    return carriedBy(std::move(bolt), *this, hurt, thunderHit);
}

CarriedHurt BattleActor::GetDianQiuHurtNode(BattleActor& target, const Hurt& hurt) {
    const bool inArea = BattleFieldController::Inst().GetBuffByType(BuffType::ThunderArea, IsMyTeam);
    const int effect = inArea ? ballStrikeInArea : ballStrike;
    auto thunder = NodePool::GetNode<BattleThunderNode>();
    thunder->SetTarget(this, &target);
    thunder->SetEffect(RowEffect::Row(effect));
    thunder->SetSound("skill_lei");
    thunder->SetWaitTime(0.1f);
    return carriedBy(std::move(thunder), target, hurt, effect);
}

CarriedHurt BattleActor::GetBombNode(const Hurt& hurt) {
    auto blast = NodePool::GetNode<EffectShowNode>(RowEffect::Row(BattleConst::XIANJINGBOMBBAOZHA_EFFECT), this);
    return uncarried(Parallel(GetHurtNode(hurt), std::move(blast)), thunderHit);
}

// ---- values and shapes

NodePtr BattleActor::GetChangeHPNode(int value) { return ChangeHPNode(*this, value); }
NodePtr BattleActor::GetChangeXueQiHPNode(int value) { return ChangeXueQiHPNode(*this, value); }
NodePtr BattleActor::GetHPChangeNode(int value) { return BattleHPChange(*this, value); }
NodePtr BattleActor::GetAttackRangeChangeNode(int value) { return BattleAttackRangeChangeNode(*this, value); }

NodePtr BattleActor::GetModelChangeNode(bool change, BattleActor* attacker, int modelId, int configId) {
    ReadyToChangeModel = true;
    return Sequence(CodeEffectShowNode(*this, "eff_long_bianshen", GetBasePostion()),
                    Parallel(NodePool::GetNode<AnimNode>(this, "buff"), WaitTimeNode(0.7f)),
                    BattleModelChangeNode(*this, change, attacker, modelId, configId), WaitTimeNode(0.3f));
}

NodePtr BattleActor::GetModelScaleChangeNode(float scale, bool grow) {
    return Sequence(BattleModelScaleChange(*this, scale, grow), WaitTimeNode(0.3f));
}

// ---- buffs

NodePtr BattleActor::GetBuffNode(const NFMsg::MsgBuffChange& change) { return ChangeActorBuffNode(*this, change); }

NodePtr BattleActor::GetBuffsNode(const std::vector<NFMsg::MsgBuffChange>& changes) {
    auto all = SequenceNode::Get();
    for (const NFMsg::MsgBuffChange& change : changes) {
        if (change.buffCount > mostStacks) {
            all->AddNode(ChangeTeamBuffNode(change));
            continue;
        }
        const auto* buff = row<BuffData>(change.buffCfgId);
        if (buff && buff->effectID == growthEffect && change.buffCount)
            all->AddNode(change.buffCount > 0 ? GetModelScaleChangeNode(1.2f, true)
                                              : GetModelScaleChangeNode(1, false));
        all->AddNode(GetBuffNode(change));
    }
    return all;
}

NodePtr BattleActor::GetRangeBuffNode(std::int64_t buffId) {
    const auto buff = std::ranges::find(mBuffTab, buffId, &BattleBuffInst::ID);
    if (buff == mBuffTab.end()) return nullptr;
    return Parallel(NodePool::GetNode<EffectShowNode>(buff->mEffect, this), WaitTimeNode(0.5f));
}

bool BattleActor::HasRangeBuff(std::int64_t& buffId) const {
    const BattleBuffInst* buff = GetBuff(BuffType::BuffRange);
    buffId = buff ? buff->ID : 0;
    return buff;
}

}  // namespace game
