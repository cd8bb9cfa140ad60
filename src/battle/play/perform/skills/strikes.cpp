// Skills whose hits come at one blow: lightning on an area, a dash, a hook, a blade.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_searches.h"
#include "battle/play/perform/attacks/factories.h"
#include "battle/play/perform/attacks/thunder_nodes.h"
#include "battle/play/perform/bullets/bullet_nodes.h"
#include "battle/play/perform/effect_show_nodes.h"
#include "battle/play/perform/moves/teleport_nodes.h"
#include "battle/play/perform/row_effects.h"
#include "battle/play/perform/skills/skill_nodes.h"
#include "engine/base/log.h"
#include "engine/scene/tween.h"

namespace game {
namespace {

// Lightning strikes the main target; all others are hit a moment later.
class CritAOEAttackNode final : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

    // Records that only change a state play within the sequence of the fighter before, or in front of the first.
    void AddDamageListNode(const DamageList& damages, ActionList& actions) override {
        // Read from the whole list once, since onTarget and around both depend on it.
        bCrit = BattleSchedule::IsCritAction(mTargetID, damages);
        BattleActor* last = nullptr;
        // Holds the records that come before the first hurt or healed fighter, until there is one
        // to give them to.
        Owned<SequenceNode> pending = SequenceNode::Get();
        for (const BattleDamage& damage : damages) {
            NodePtr part = CreateAndDisplay(damage, actions, {damage.hp > 0 ? effects.damage : 0, effects.heal});
            BattleActor* target = ActorOf(damage.targeter);
            // A record without hp still makes its fighter the last one if he already has hits;
            // otherwise it stays with the fighter before. With 30 hp on A, a state on B and a
            // state on A, all three play in A's sequence.
            if (target && (damage.hp != 0 || actorDamagePerform.Has(target))) last = target;
            if (!last) {
                pending->AddNode(std::move(part));
                continue;
            }
            // Goes in ahead of part to keep the order of the records. The move leaves pending
            // empty, so this happens once and the check after the loop finds nothing.
            if (pending) actorDamagePerform.AddAfter(last, std::move(pending));
            actorDamagePerform.AddAfter(last, std::move(part));
        }
        if (pending) noTargetNode.push_back(std::move(pending));  // nobody was hurt
    }

private:
    static constexpr int CRIT_EFFECT1 = 232, CRIT_EFFECT2 = 233;  // on the cells around, on the target
    static constexpr float spreadTime = 0.7f;

    void OnEnter() override {
        if (!CanAct()) return Fail();
        BattleActor* target = ActorOf(mTargetID);
        Owned<ContainerNode> swing = Swing(target);
        if (target) {
            Owned<BattleThunderNode> lightning = mActor->GetThunderNode(target, &mSkill, 0);
            // The target's hit must be taken before around is called, which takes all that is
            // left; the other way round, the target too would be hit late. Both hang on the
            // target, as the lightning strikes nobody else.
            lightning->AddNode(target, onTarget(*target));
            lightning->AddNode(target, around(*target));
            swing->AddNode(std::move(lightning));
        } else {
            // Without a target there is no lightning to wait for, so everybody is hit together
            // with the swing.
            swing->AddNode(actorDamagePerform.TakeTogether());
        }
        DoTrigger(std::move(swing));
        Succeed();
    }

    // Without a hit on the target this gives null, and the critical effect is left out too.
    NodePtr onTarget(BattleActor& target) {
        NodePtr hit = actorDamagePerform.Take(&target);
        if (!hit || !bCrit) return hit;
        return Parallel(std::move(hit), NodePool::GetNode<EffectShowNode>(RowEffect::Row(CRIT_EFFECT2), &target));
    }

    // With nobody else to hit there is no node at all, so even a critical hit shows nothing on the
    // cells around. Otherwise those effects share the delay of the hits.
    NodePtr around(const BattleActor& target) {
        if (actorDamagePerform.Empty()) return nullptr;
        Owned<ParallelNode> others = actorDamagePerform.TakeTogether();
        if (bCrit)
            for (const int cell : BattleFormationHelper::GetRound8Way(target.RawPos, 1))
                if (const engine::Object* point = battleCtr.GetFieldPos(cell))
                    others->AddNode(NodePool::GetNode<EffectShowNode>(RowEffect::Row(CRIT_EFFECT1), point->position()));
        return Sequence(WaitGameTimeNode(spreadTime), std::move(others));
    }

    bool bCrit = false;
};

// The user vanishes, a projectile shoots ahead, and the user appears where it lands.
class PremoveAttackNode final : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

    void AddDamageListNode(const DamageList& damages, ActionList& actions) override {
        for (const BattleDamage& damage : damages)
            damageNode->AddNode(CreateAndDisplay(damage, actions, {actiondata.damageEffectID, effects.heal}));
    }

private:
    void OnEnter() override {
        if (!CanAct()) {
            engine::error(" PremoveAttackNode actor cant show.");
            return Fail();
        }
        // The cell has to be read before ResetNextTarget; it is used up here, so that a later
        // skill doesn't land on it.
        const int cell = mActor->SaveNextTargetPos;
        mActor->ResetNextTarget();
        const engine::Vec3 start = mActor->GetPos(ActorPlace::center), end = landing(start, cell);
        // The teleport gets the same time as the flight: a way twice as long keeps the user away
        // twice as long.
        const float seconds = glm::distance(start, end) / BattleConst::DEFAULT_BULLET_SPEED;

        // Stands in for the projectile when the row gives no path, so the dash still takes its
        // time.
        NodePtr projectile = WaitGameTimeNode(seconds);
        if (const std::string path = RowEffect::PoolPath(BulletRow()); !path.empty()) {
            Owned<CommonBulletNode> bullet = NodePool::GetNode<CommonBulletNode>();
            bullet->SetBullet(path);
            bullet->SetBulletPath(start, end);
            projectile = std::move(bullet);
        }
        const EffectData* vanishing = RowEffect::Row(BattleSkillFactor::GetFirstReleaseEffectId(mActor, &mSkill));
        NodePtr dash = Parallel(std::move(projectile), BattleEffectTeleportNode(*mActor, cell, vanishing, seconds));
        // The hits come last in the sequence and start once both flight and teleport are over.
        DoTrigger(Sequence(Swing(), std::move(dash), std::move(damageNode)));
        Succeed();
    }

    // The height stays that of the start, so the flight is level. A cell without a point gives a
    // way out of the field in the direction the user faces.
    engine::Vec3 landing(engine::Vec3 start, int cell) const {
        const engine::Object* point = battleCtr.GetFieldPos(cell);
        if (!point) return battleCtr.GetDirOutPoint(start, BattleFormationHelper::Dir2Vector(mActor->Dir));
        return {point->position().x, start.y, point->position().z};
    }

    Owned<ParallelNode> damageNode = ParallelNode::Get();
};

// A hook flies to the target and back. Everything plays when it turns, also what the skill set off.
class HookAttackNode final : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

private:
    static constexpr float speed = 4, slowerBack = 1.1f;
    enum class Way { None, Out, Back };

    void OnEnter() override {
        const BattleActor* target = ActorOf(mTargetID);
        // The hits are released even if the hook can't fly. Only a cast without a target id counts
        // as failed.
        if (!target || !CanAct()) {
            performDamage();
            return mTargetID == 0 ? Fail() : Succeed();
        }
        Face(target);
        Hook = mActor->Model() ? mActor->Model()->find("root/zhanche_all/weapon04") : nullptr;
        // A model without this part makes a plain attack instead; its callbacks then do what
        // OnStep does for the hook.
        if (!Hook)
            return PlayCast(
                {BattleConst::DEFAULT_ATK_ANIM, [this] { performDamage(); }, Cast::Then::Once, [this] { finish(); }});
        // The local position puts the hook back on the model in stowHook, the world position is
        // where the way back leads. Both must be read before the flight moves it.
        restingPlace_ = Hook->localPosition();
        hookOriginalPos = Hook->position();
        targetPos = target->GetPos(ActorPlace::center);
        mActor->OwnerActor()->StopAni();
        PlayCast({"attack02", [this] { fly(Way::Out, targetPos, 1); }, Cast::Then::Once});
    }

    // The time follows from the distance: 6 units take 6 / 4 = 1.5 on the way out and 1.5 * 1.1 =
    // 1.65 back. way_ is set even if the hook is gone, so OnStep goes on to the end without a
    // flight.
    void fly(Way way, engine::Vec3 to, float stretch) {
        way_ = way;
        if (Hook) flight_ = &engine::tween::move(*Hook, to, glm::distance(Hook->position(), to) / speed * stretch);
    }

    // Relies on flight_ turning null when the motion is over. The end of the way out starts the
    // way back and releases the hits; the end of the way back finishes the skill. None means that
    // the cast hasn't thrown the hook yet.
    void OnStep() override {
        if (flight_ || way_ == Way::None) return;
        if (way_ == Way::Back) return finish();
        fly(Way::Back, hookOriginalPos, slowerBack);
        performDamage();
    }

    void performDamage() {
        ReleaseAll();
        DoAllNoTargetNode();
    }

    void finish() {
        stowHook();
        Idle();
        Succeed();
    }

    // The motion is stopped first, or it would move the hook again after it is put back. Resetting
    // way_ makes a second call harmless, so finish and ResetData can both come here.
    void stowHook() {
        if (flight_) flight_->kill();
        if (std::exchange(way_, Way::None) != Way::None && Hook) Hook->setLocalPosition(restingPlace_);
    }

    // A skill cut short in mid-flight comes through here, and the hook doesn't stay out on the
    // field.
    void ResetData() override {
        stowHook();
        SkillNodeBase::ResetData();
    }

    engine::Handle<engine::Object> Hook;
    engine::Vec3 restingPlace_{0}, hookOriginalPos{0}, targetPos{0};
    Way way_ = Way::None;
    engine::Handle<engine::tween::Motion> flight_;
};

// The user holds a blade while the skill's actions, its dashes and their hits, play.
class JianRenNode final : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

private:
    // Success comes at once, so the skill's actions needn't wait for the effect; the blade stays
    // until ResetData gives it back.
    void OnEnter() override {
        if (mActor) particle = RowEffect::Hold(RowEffect::Row(actiondata.bulletEffectID), mActor);
        Succeed();
    }
    void ResetData() override { particle.Revert(); }

    ParticleLoan particle;
};

}  // namespace

SkillNodePtr NewCritAOEAttackNode(const SkillCast& cast) { return NodePool::GetNode<CritAOEAttackNode>(cast); }
SkillNodePtr NewPremoveAttackNode(const SkillCast& cast) { return NodePool::GetNode<PremoveAttackNode>(cast); }
SkillNodePtr NewHookAttackNode(const SkillCast& cast) { return NodePool::GetNode<HookAttackNode>(cast); }
SkillNodePtr NewJianRenNode(const SkillCast& cast) { return NodePool::GetNode<JianRenNode>(cast); }

}  // namespace game
