// Chain lightning and the fire ring.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/abilities/ability_nodes.h"
#include "battle/play/perform/attacks/hop_chain.h"
#include "battle/play/perform/attacks/thunder_nodes.h"
#include "battle/play/perform/battle_const.h"
#include "battle/play/perform/row_effects.h"
#include "engine/base/clock.h"

namespace game {
namespace {

// The first target is struck directly; from each one a bolt jumps to the next.
class TanSheThunderNode final : public AbilityNodeBase {
public:
    using AbilityNodeBase::AbilityNodeBase;

    void AddDamageListNode(const DamageList& records, ActionList& actions) override {
        DamageList damages = records;
        for (const BattleDamage& damage : BattleDamage::ModifyUnDeadDamages(damages)) {
            NodePtr creation = schedule.TakeCreation(damage, actions);
            const bool hurtsOwner = damage.targeter == GetActionActorId() && damage.hp > 0;
            NodePtr hit = Display(damage, {hurtsOwner ? 0 : effects.damage, effects.heal});
            HopChain::Hop* hop = hops_.HopOf(damage, ActorOf(damage.targeter));
            if (!hop) {
                noTargetNode.push_back(std::move(hit));
                continue;
            }
            hop->perform = ParallelNode::AppandParallel(std::move(hop->perform), std::move(hit));
            if (creation) hop->perform = Sequence(std::move(creation), std::move(hop->perform));
        }
    }

private:
    void OnEnter() override {
        if (!mActor) return Fail();
        if (!RowEffect::Skipped())
            for (const int id : mAbility.ReleaseEffectIDs) RowEffect::Create(RowEffect::Row(id), mActor);
        if (hops_.Empty()) return Succeed();
        HopChain::Hop first = hops_.TakeFirst();
        DoTrigger(std::move(first.perform));
        jumpFrom(first.target);
    }

    void jumpFrom(BattleActor* shooter) {
        if (hops_.Empty()) return Succeed();
        HopChain::Hop hop = hops_.TakeFirst();
        Owned<ThunderBulletNode> bolt = NodePool::GetNode<ThunderBulletNode>();
        bolt->SetPath(shooter, hop.target);
        bolt->AddNode(hop.target, std::move(hop.perform));
        if (hops_.Empty())
            Succeed();
        else
            bolt->bulletMoveEnd = [this, struck = hop.target] { jumpFrom(struck); };
        RunBeside(std::move(bolt));
    }

    HopChain hops_;
};

// A flare under the first target; all are hit when it has burnt.
class FireRingAttackNode final : public AbilityNodeBase {
public:
    using AbilityNodeBase::AbilityNodeBase;

    void AddDamageListNode(const DamageList& damages, ActionList& actions) override {
        AbilityNodeBase::AddDamageListNode(damages, actions);
        mTarget = damages.empty() ? mActor : ActorOf(damages.front().targeter);
    }

private:
    static constexpr float longestBurn = 1;

    void OnEnter() override {
        if (!CanAct()) return Fail();
        PlayCast({BattleConst::DEFAULT_ATK_ANIM, [this] { OnAnimTrigger(); }});
    }

    void OnAnimTrigger() {
        float burn = longestBurn;
        if (mTarget && !RowEffect::Skipped()) {
            const ParticleCtrl* flare = battleCtr.CreateEffectParticle(mTarget, "eff_yidao_hit", EffectPlace::bottom,
                                                                       EffectRotation::World, EffectAttach::NoAttach);
            if (flare && flare->duration != 0) burn = std::min<float>(flare->duration, longestBurn);
        }
        effectTime = engine::clock().time() + burn;
    }

    void OnStep() override {
        if (!effectTime || engine::clock().time() < *effectTime) return;
        effectTime.reset();
        ReleaseAll();
        Succeed();
    }

    BattleActor* mTarget = nullptr;
    std::optional<double> effectTime;  // when the hits start
};

}  // namespace

AbilityNodePtr NewTanSheThunderNode(const AbilityCast& cast) { return NodePool::GetNode<TanSheThunderNode>(cast); }
AbilityNodePtr NewFireRingAttackNode(const AbilityCast& cast) { return NodePool::GetNode<FireRingAttackNode>(cast); }

}  // namespace game
