// Abilities that shoot at several targets.
#include "battle/play/field/battle_actor.h"
#include "battle/play/perform/abilities/ability_nodes.h"
#include "battle/play/perform/action_tree.h"
#include "battle/play/perform/attacks/factories.h"
#include "battle/play/perform/bullets/bullet_nodes.h"
#include "battle/play/perform/row_effects.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "model/rows.h"

namespace game {
namespace {

void ReleaseEffect(const AbilityData& ability, BattleActor* owner) {
    if (RowEffect::Skipped()) return;
    for (const int id : BattleAbilityFactory::GetReleaseEffectId(&ability)) {
        const auto* effect = row<EffectData>(id);
        if (!effect) engine::error("not find effect id:", id);
        RowEffect::Show(effect, owner);
    }
}

// One curved bullet at each target in turn, bowing to alternate sides.
class SequenceBulletNode final : public AbilityNodeBase {
public:
    using AbilityNodeBase::AbilityNodeBase;

    void AddDamageListNode(const DamageList& damages, ActionList& actions) override {
        AbilityNodeBase::AddDamageListNode(damages, actions);
        for (const NodesByActor::Entry& hit : actorDamagePerform.Entries()) ShootTargets.push_back(hit.actor);
        ActorSet targets;
        GetDamageListRelation(damages, targets);
        for (const std::int64_t target : targets)
            if (!ActorOf(target)) engine::error("not find battle actor:", target);
    }

private:
    static constexpr float BULLET_INTERVAL_TIME = 0.1f;

    void OnEnter() override {
        if (!mActor) ShootTargets.clear();
        if (ShootTargets.empty()) return Succeed();
        OnShoot();
    }

    // No hit plays before the last bullet has left.
    ActionResult OnExcute() override {
        if (bullets_.size() == ShootTargets.size()) return AbilityNodeBase::OnExcute();
        if (engine::clock().time() - effectTime > BULLET_INTERVAL_TIME) OnShoot();
        return ActionResult::Running;
    }

    void OnShoot() {
        effectTime = engine::clock().time();
        const BattleActor* target = ShootTargets[bullets_.size()];
        const engine::Vec3 from = mActor->GetBulletPos(), to = target->GetPos(ActorPlace::center);
        bullets_.push_back(
            Bullet::NewBullet({RowEffect::PoolPath(RowEffect::Row(mAbility.bulletEffectID))}, to - from));
        const float bow = engine::random().range(0.5f, 1.5f);
        const int angle = 180 * int(bullets_.size()) + engine::random().range(-45, 45);
        const auto touches = [this, target](Actor& model) {
            if (BattleActor::Of(&model) == target) OnHit(target);
        };
        bullets_.back()->SendCurve(from, to, bow, float(angle), BattleConst::DEFAULT_BULLET_SPEED, touches,
                                   [this, target] { OnHit(target); });
    }

    void OnHit(const BattleActor* target) {
        if (Release(target) && actorDamagePerform.Empty()) Succeed();
    }

    BattleActors ShootTargets;
    std::vector<std::unique_ptr<Bullet>> bullets_;  // that have left
    double effectTime = 0;                          // when the last one did
};

// Volleys of shots, in which no target is shot twice. A record's helpParam numbers its shot; 0 joins the highest so
// far.
class MultiBulletNode final : public AbilityNodeBase {
public:
    explicit MultiBulletNode(const AbilityCast& cast)
        : AbilityNodeBase(cast),
          flyBulletEffect(action ? action->bulletEffectID : mAbility.bulletEffectID),
          hitEffect(action ? action->damageEffectID : 0) {}

    void AddDamageListNode(const DamageList& damages, ActionList& actions) override {
        constexpr int beforeAllShots = 100;
        const HitEffects first{action ? hitEffect : effects.damage, effects.heal};
        std::map<int, Shot> shots;
        int highest = 1;
        for (const BattleDamage& damage : damages) {
            if (damage.helpParam == beforeAllShots) {
                BeforeNodes->AddNode(Display(damage, first));
                continue;
            }
            highest = std::max(highest, damage.helpParam);
            const auto [shot, opens] =
                shots.try_emplace(damage.helpParam != 0 ? damage.helpParam : highest, damage.targeter);
            shot->second.hits->AddNode(CreateAndDisplay(damage, actions, opens ? first : HitEffects{}));
        }
        for (auto& [number, shot] : shots) {
            if (multiDamageTable.empty() || std::ranges::count(multiDamageTable.back(), shot.target, &Shot::target))
                multiDamageTable.emplace_back();
            multiDamageTable.back().push_back(std::move(shot));
        }
    }

    void AddActionListNode(ActionList& actions) override {
        for (NFMsg::BattleAction& one : actions) {
            if (one.ability && one.ability->abilityId == mAbility.id)
                addFollowUp(one.ability.edit());
            else
                schedule.AddActionNode(one, *actionStageNode);
        }
    }

private:
    static constexpr float BULLET_INTERVAL_TIME = 0.4f, flyTime = 1, longerThanLast = 0.1f;
    struct Shot {
        explicit Shot(std::int64_t target) : target(target) {}
        std::int64_t target;  // of its first record
        Owned<ParallelNode> hits = ParallelNode::Get();
    };

    void addFollowUp(NFMsg::MsgActionAbility& followUp) {
        const DamageList damages = BattleDamage::ModifyDamages(followUp.damages);
        Claim claim{.actors = {followUp.targeter}, .lockNext = BattleConst::DEFAULT_LOCK_NEXT_TIME};
        GetDamageListRelation(damages, claim.actors);
        Owned<BattleQueueNode> hits = BattleQueueNode::Get();
        schedule.AddDamageListNode(followUp.soldier, damages, *hits, followUp.actions, {hitEffect, effects.heal});
        schedule.AddActionListNode(followUp.actions, *hits);
        BattleActor* target = mActor ? ActorOf(followUp.targeter) : nullptr;
        actionStageNode->Add(target ? bulletTo(*target, std::move(hits), flyTime) : std::move(hits), std::move(claim));
    }

    NodePtr bulletTo(BattleActor& target, NodePtr hits, float seconds) const {
        Owned<ActorBulletNode> bullet = mActor->GetBulletNode(&target, flyBulletEffect);
        bullet->AddNode(&target, std::move(hits));
        bullet->SetSpeed(glm::distance(mActor->GetBasePostion(), target.GetBasePostion()) / seconds);
        return bullet;
    }

    void OnEnter() override {
        if (!CanAct()) return Fail();
        ReleaseEffect(mAbility, mActor);
        const auto openFire = [this] {
            DoTrigger(std::move(BeforeNodes));
            DoTrigger(std::move(actionStageNode));
            OnShoot();
        };
        PlayCast({action ? action->aniName : BattleConst::DEFAULT_ATK_ANIM, openFire, Cast::Then::Once});
    }

    void OnStep() override {
        if (bBeginShoot && engine::clock().time() - effectTime > BULLET_INTERVAL_TIME) OnShoot();
    }

    void OnShoot() {
        effectTime = engine::clock().time();
        if (shootCount < multiDamageTable.size()) fire(multiDamageTable[shootCount++]);
        bBeginShoot = shootCount < multiDamageTable.size();
        if (!bBeginShoot) Succeed();
    }

    void fire(std::vector<Shot>& volley) {
        float seconds = flyTime;
        for (Shot& shot : volley) {
            BattleActor* target = ActorOf(shot.target);
            if (!target) {
                engine::error("MultiBullet actor find null", shot.target);
            } else if (target == mActor) {
                DoTrigger(std::move(shot.hits));
            } else {
                shot.hits->AddNode(BattleSkillFactor::GetDamageEffectNode(mActor->ID, target, hitEffect));
                DoTrigger(bulletTo(*target, std::move(shot.hits), seconds));
                seconds += longerThanLast;
            }
        }
    }

    const int flyBulletEffect, hitEffect;
    std::vector<std::vector<Shot>> multiDamageTable;  // the volleys
    Owned<ParallelNode> BeforeNodes = ParallelNode::Get();
    Owned<BattleQueueNode> actionStageNode = BattleQueueNode::Get();
    std::size_t shootCount = 0;
    double effectTime = 0;  // of the last volley
    bool bBeginShoot = false;
};

// Without a clip: the owner's own bullet flies to all who have an extra shot coming, and the rest plays at once.
class MultiTargetBulletNode final : public AbilityNodeBase {
public:
    using AbilityNodeBase::AbilityNodeBase;

    void AddDamageListNode(const DamageList& damages, ActionList&) override {
        for (const BattleDamage& damage : damages) {
            BattleActor* target = ActorOf(damage.targeter);
            if (!target) {
                noTargetNode.push_back(Display(damage, {}));
                continue;
            }
            const bool flies = damage.Has(KorDamageFlag2::duofa) || bulletTargetFamageTable.Has(target);
            (flies ? bulletTargetFamageTable : actorDamagePerform).AddBeside(target, Display(damage, effects));
            if (!rotateTarget) rotateTarget = target;
        }
    }

private:
    void OnEnter() override {
        if (!CanAct()) return Fail();
        if (rotateTarget) Face(rotateTarget);
        ReleaseEffect(mAbility, mActor);
        for (NodesByActor::Entry& hit : bulletTargetFamageTable.TakeAll()) {
            constexpr int ownBullet = 0;
            Owned<ActorBulletNode> bullet = mActor->GetBulletNode(hit.actor, ownBullet);
            bullet->AddNode(hit.actor, std::move(hit.node));
            DoTrigger(std::move(bullet));
        }
        ReleaseAll();
        DoAllNoTargetNode();
        Succeed();
    }

    NodesByActor bulletTargetFamageTable;
    const BattleActor* rotateTarget = nullptr;
};

}  // namespace

AbilityNodePtr NewSequenceBulletNode(const AbilityCast& cast) { return NodePool::GetNode<SequenceBulletNode>(cast); }
AbilityNodePtr NewMultiBulletNode(const AbilityCast& cast) { return NodePool::GetNode<MultiBulletNode>(cast); }
AbilityNodePtr NewMultiTargetBulletNode(const AbilityCast& cast) {
    return NodePool::GetNode<MultiTargetBulletNode>(cast);
}

}  // namespace game
