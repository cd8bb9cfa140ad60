// Skills whose bullet goes on from one target to the next.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/attacks/hop_chain.h"
#include "battle/play/perform/bullets/bullet_nodes.h"
#include "battle/play/perform/effect_show_nodes.h"
#include "battle/play/perform/row_effects.h"
#include "battle/play/perform/skills/skill_nodes.h"

namespace game {
namespace {

// Sets no speed. The hops and the chain set their own, while the first shots of a bounce go
// without.
Owned<CommonBulletNode> bulletBetween(const BattleActor& from, const BattleActor& to, const SkillActionData& action) {
    Owned<CommonBulletNode> bullet = NodePool::GetNode<CommonBulletNode>();
    bullet->SetBullet(RowEffect::PoolPath(RowEffect::Row(action.bulletEffectID)));
    bullet->SetBulletPath(from.GetPos(ActorPlace::center), to.GetPos(ActorPlace::center));
    return bullet;
}

// A bounce is told in steps: 1 is whom the user's bullets hit, n + 1 whom the hops from step n reach. A record has its
// step in helpParam2, a follow-up attack in effectID. Records without one show last, follow-ups without one first.
class BounceBulletAttackNode : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

    // Sorts hits by step. A record with a target and a helpParam2 of 2 is filed under step 2,
    // while one with 0 or less goes to actorDamagePerform and so stays out of the steps.
    void AddDamageListNode(const DamageList& records, ActionList& actions) override {
        DamageList damages = records;
        for (const BattleDamage& damage : BattleDamage::ModifyUnDeadDamages(damages)) {
            NodePtr hit = CreateAndDisplay(damage, actions, effects);
            BattleActor* target = ActorOf(damage.targeter);
            if (target) target->NoticeTallyBookSync();
            if (target && damage.helpParam2 < 1)
                actorDamagePerform.AddBeside(target, std::move(hit));
            else
                file(damage.helpParam2, target, std::move(hit));
        }
    }

    // What follows one of the skill's own attacks belongs to its step.
    void AddActionListNode(ActionList& actions) override {
        // The step carries over from one action to the next. For buff, own attack with effectID 2,
        // summon, own attack with 0, heal: the buff goes to beforeNode, the attack and the summon
        // to step 2, the second attack to step 0 and the heal to beforeNode again.
        int step = 0;
        beforeNode = SequenceNode::Get();
        for (NFMsg::BattleAction& action : actions) {
            if (action.attack && action.attack->skillCfgId == mSkill.id) {
                // A negative effectID counts as 0, so no step below 0 is ever filed from here.
                step = std::max(0, action.attack->effectID);
                NodePtr hits = followUp(action.attack.edit());
                file(step, ActorOf(action.attack->targeter), std::move(hits));
            } else if (step == 0) {
                beforeNode->AddNode(QueueOf(action));
            } else {
                // Looked up before QueueOf turns the action into a node. As arguments of one call,
                // the two would have no fixed order.
                BattleActor* actor = schedule.GetActionActor(action);
                file(step, actor, QueueOf(action));
            }
        }
    }

protected:
    // The one point at which the parabola variant differs. The steps, the origins and the hop
    // speed are settled by this class.
    virtual Owned<BulletBaseNode> NewBullet(BattleActor& from, BattleActor& to) const {
        return bulletBetween(from, to, actiondata);
    }

private:
    static constexpr float hopTime = 0.5f;

    // A node without an actor loses its step and joins noTargetNode. A step comes into being only
    // together with its first entry, so a step found in the map is not empty.
    void file(int step, BattleActor* actor, NodePtr node) {
        if (actor)
            SkillDamagePerforms[step].AddBeside(actor, std::move(node));
        else
            noTargetNode.push_back(std::move(node));
    }

    NodePtr followUp(NFMsg::MsgActionAttack& attack) {
        Owned<BattleQueueNode> hits = BattleQueueNode::Get();
        // The nested actions are passed along with the damages, so this call comes before QueueOf
        // makes nodes of them.
        schedule.AddDamageListNode(attack.soldier, BattleDamage::ModifyDamages(attack.damages), *hits, attack.actions,
                                   effects);
        return Parallel(std::move(hits), QueueOf(attack.actions));
    }

    // Searches with find because operator[] would insert an empty step, and OnStep waits for the
    // map to run empty. Entries of the user's own team are left out: they are shown with their
    // step, but no bullet flies to them.
    BattleActors enemiesOf(int step) const {
        BattleActors enemies;
        if (const auto found = SkillDamagePerforms.find(step); found != SkillDamagePerforms.end())
            for (const NodesByActor::Entry& entry : found->second.Entries())
                if (entry.actor->IsMyTeam != mActor->IsMyTeam) enemies.push_back(entry.actor);
        return enemies;
    }

    void OnEnter() override {
        // Started before the test, so what precedes the attack is shown even if the user can't
        // act.
        DoTrigger(std::move(beforeNode));
        if (!CanAct()) return Fail();
        // contains guards the operator[] after it, which would otherwise create step 1.
        if (SkillDamagePerforms.contains(1)) Face(SkillDamagePerforms[1].Entries().front().actor);
        PlayCast({ClipOr(BattleConst::DEFAULT_ATK_ANIM), [this] { OnShootFirst(); }});
    }

    void OnShootFirst() {
        // From here on OnStep may show steps; until the shot, 0 holds them back.
        currIndex = 1;
        // Step 0 has to leave the map. Left in, it would be picked by the gap rule in DoTimeHurt,
        // set currIndex back to 0 and so stop the steps for good.
        if (auto first = SkillDamagePerforms.extract(0)) DoTrigger(first.mapped().TakeTogether());
        for (BattleActor* enemy : enemiesOf(1)) DoTrigger(NewBullet(*mActor, *enemy));
    }

    void OnStep() override {
        // A step waits until the triggered nodes, bullets included, are through.
        if (currIndex != 0 && IsTriggerEmpty() && !SkillDamagePerforms.empty()) DoTimeHurt();
        // Asked anew after DoTimeHurt, which may have taken the last step out or sent new bullets.
        // The skill ends only when no step is left and nothing triggered is running.
        if (SkillDamagePerforms.empty() && IsTriggerEmpty()) {
            ReleaseAll();
            Succeed();
        }
    }

    // Shows the step that has been reached and sends the hops of the next. A gap in the numbers costs one frame.
    void DoTimeHurt() {
        // Extracting keeps the step's actors at hand as origins for the next hops while the map
        // already counts it as done.
        auto reached = SkillDamagePerforms.extract(currIndex);
        if (!reached) {
            // OnStep has made sure that the map isn't empty. With steps 1 and 3, showing 1 moves
            // currIndex to 2; the next call finds no 2 and jumps to 3, and the call after that
            // shows 3, to which no hop was sent.
            currIndex = SkillDamagePerforms.begin()->first;
            return;
        }
        for (BattleActor* enemy : enemiesOf(++currIndex)) {
            BattleActor& origin = GetHurtBeginActor(*enemy, reached.mapped());
            Owned<BulletBaseNode> hop = NewBullet(origin, *enemy);
            // The speed follows from the distance, so that near and far hops of a step land
            // together: 3 units are covered at a speed of 6, in half a second.
            hop->SetSpeed(glm::distance(origin.GetPos(ActorPlace::center), enemy->GetPos(ActorPlace::center)) /
                          hopTime);
            DoTrigger(std::move(hop));
        }
        // Last, because the entries emptied here serve as origins in the loop above.
        RunBeside(reached.mapped().TakeTogether());
    }

    // The first of the nearest others; without one, itself.
    static BattleActor& GetHurtBeginActor(BattleActor& endActor, const NodesByActor& origins) {
        BattleActor* best = &endActor;
        int nearest = std::numeric_limits<int>::max();
        for (const NodesByActor::Entry& origin : origins.Entries()) {
            const int distance = BattleFormationHelper::GetDistance(*origin.actor, endActor);
            // On a tie the earlier entry stays: distances of 2, 1 and 1 choose the second.
            if (origin.actor == &endActor || distance >= nearest) continue;
            best = origin.actor;
            nearest = distance;
        }
        return *best;
    }

    // Filled while the nodes are built and drained step by step during the performance. The
    // ordering matters, since begin() must give the lowest step left.
    std::map<int, NodesByActor> SkillDamagePerforms;  // by step
    Owned<SequenceNode> beforeNode;
    int currIndex = 0;  // the step that the bullets are on their way to; 0: none has left
};

// Its bullets have the shape of their row, and burst on the target.
class BounceBulletAttackNodeParabola final : public BounceBulletAttackNode {
public:
    using BounceBulletAttackNode::BounceBulletAttackNode;

private:
    Owned<BulletBaseNode> NewBullet(BattleActor& from, BattleActor& to) const override {
        // The burst is hung on the bullet itself, so the base class can send it without knowing of
        // it.
        Owned<ActorBulletNode> bullet = from.GetBulletNode(&to, &actiondata);
        bullet->AddNode(&to, NodePool::GetNode<EffectShowNode>(RowEffect::Row(actiondata.damageEffectID), &to));
        return bullet;
    }
};

// One bullet goes from target to target, and leaves each only when its hits have played.
class SeqenceBulletAttackNode final : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

    // Hits that belong to the same hop are joined to play in parallel. Those for which HopOf gives
    // no hop go to noTargetNode.
    void AddDamageListNode(const DamageList& records, ActionList&) override {
        DamageList damages = records;
        for (const BattleDamage& damage : BattleDamage::ModifyUnDeadDamages(damages)) {
            NodePtr hit = Display(damage, effects);
            if (HopChain::Hop* hop = hops_.HopOf(damage, ActorOf(damage.targeter)))
                hop->perform = ParallelNode::AppandParallel(std::move(hop->perform), std::move(hit));
            else
                noTargetNode.push_back(std::move(hit));
        }
    }

private:
    void OnEnter() override {
        if (!CanAct()) return Fail();
        if (hops_.Empty()) Succeed();
        PlayCast({ClipOr(BattleConst::DEFAULT_ATK_ANIM), [this] { TryShootFirst(); }});
    }

    // Builds the whole way in advance as one sequence. For a user U and the targets A and B it
    // holds the bullet from U to A, A's hits, the bullet from A to B, then B's hits.
    void TryShootFirst() {
        Owned<SequenceNode> chain = SequenceNode::Get();
        for (const BattleActor* from = mActor; !hops_.Empty();) {
            HopChain::Hop hop = hops_.TakeFirst();
            Owned<CommonBulletNode> bullet = bulletBetween(*from, *hop.target, actiondata);
            bullet->SetSpeed(BulletSpeed());
            chain->AddNode(std::move(bullet));
            chain->AddNode(std::move(hop.perform));
            // Points to the actor and not into the hop, which is gone at the end of this turn of
            // the loop.
            from = hop.target;
        }
        DoTrigger(std::move(chain));
        Succeed();
    }

    // Filled by AddDamageListNode and used up by TryShootFirst, so it serves one performance.
    HopChain hops_;
};

}  // namespace

SkillNodePtr NewBounceBulletAttackNode(const SkillCast& cast) {
    return NodePool::GetNode<BounceBulletAttackNode>(cast);
}
SkillNodePtr NewBounceBulletAttackNodeParabola(const SkillCast& cast) {
    return NodePool::GetNode<BounceBulletAttackNodeParabola>(cast);
}
SkillNodePtr NewSeqenceBulletAttackNode(const SkillCast& cast) {
    return NodePool::GetNode<SeqenceBulletAttackNode>(cast);
}

}  // namespace game
