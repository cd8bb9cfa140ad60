// Skills whose hits come in stages: before and after a bullet's return, a while after catching fire, sword by sword.
#include "battle/play/field/battle_actor.h"
#include "battle/play/perform/bullets/bullet_nodes.h"
#include "battle/play/perform/effect_show_nodes.h"
#include "battle/play/perform/row_effects.h"
#include "battle/play/perform/skills/skill_nodes.h"

namespace game {
namespace {

// The target is hit, and what it has lost flies back to the user.
class ShiZuDuNode final : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

    // The first own record with negative hp, a gain, switches the group for good. With hp 50, -20
    // and 0, the first plays before the bullet, and the other two wait for its return, even if the
    // last has nothing to do with the gain.
    void AddDamageListNode(const DamageList& damages, ActionList& actions) override {
        SequenceNode* group = beforeNodes.get();
        for (const BattleDamage& damage : damages) {
            if (IsOwn(damage) && damage.hp < 0) group = afterNodes.get();
            group->AddNode(CreateAndDisplay(damage, actions, effects));
        }
    }

private:
    // The stages start from the cast's callback, not on entering, so both sequences must stay
    // filled until DoNode moves them out.
    void OnEnter() override {
        PlayCast({actiondata.aniName, [this] { DoNode(); }});
    }

    void DoNode() {
        Idle();
        DoTrigger(std::move(beforeNodes));
        if (BattleActor* target = ActorOf(mTargetID)) {
            Owned<ActorBulletNode> bullet = NodePool::GetNode<ActorBulletNode>();
            // The path runs backwards, from the target to the user. The hits are therefore tied to
            // mActor, and the gain shows when the bullet reaches him.
            bullet->SetBulletPath(target, mActor);
            bullet->SetBullet(RowEffect::Row(actiondata.bulletEffectID));
            bullet->AddNode(mActor, std::move(afterNodes));
            DoTrigger(std::move(bullet));
        }
        Succeed();
    }

    Owned<SequenceNode> beforeNodes = SequenceNode::Get(), afterNodes = SequenceNode::Get();
};

// Fighters catch fire and are hurt by it a second later. Each record of the skill's own opens a fighter's group.
class BurnNode final : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

    // An own record goes into the group it opens, and the records after it follow until the next
    // own one. Those before the first own record land in beforenode and play ahead of the flames.
    void AddDamageListNode(const DamageList& damages, ActionList& actions) override {
        ParallelNode* group = beforenode.get();
        for (const BattleDamage& damage : damages) {
            NodePtr part = CreateAndDisplay(damage, actions, effects);
            if (IsOwn(damage)) group = &newGroup(ActorOf(damage.targeter));
            group->AddNode(std::move(part));
        }
    }

private:
    static constexpr float burnTime = 1;  // real seconds

    // The returned reference stays good after the move, since only the ownership passes on and the
    // node itself stays where it is. A fighter that isn't found still gets a group, kept in
    // noTargetNode, so the caller always has one to fill.
    ParallelNode& newGroup(BattleActor* burning) {
        Owned<ParallelNode> group = ParallelNode::Get();
        ParallelNode& made = *group;
        if (burning) {
            actorDamagePerform.Take(burning);
            actorDamagePerform.AddBeside(burning, std::move(group));
        } else {
            noTargetNode.push_back(std::move(group));
        }
        return made;
    }

    void OnEnter() override {
        PlayCast({actiondata.aniName, [this] { DoNode(); }});
    }

    void DoNode() {
        DoTrigger(std::move(beforenode));
        ShowReleaseEffects();
        const EffectData* flames = RowEffect::Row(actiondata.bulletEffectID);
        // Without flames to show, or with nobody burning, there is nothing to wait for, and the
        // hits play at once.
        if (!flames || actorDamagePerform.Empty()) return hurt();
        // The groups are only read here and stay stored, because hurt needs them again when the
        // timer runs out.
        for (const NodesByActor::Entry& group : actorDamagePerform.Entries()) RowEffect::Create(flames, group.actor);
        timer_.StartTimer(burnTime, TimeMode::Once, [this] { hurt(); });
    }

    // The effects come before ReleaseAll, while the entries still name the burning fighters.
    // Success is set here and not in DoNode, so the skill isn't over while they burn.
    void hurt() {
        for (const NodesByActor::Entry& group : actorDamagePerform.Entries())
            RowEffect::Create(RowEffect::Row(effects.damage), group.actor);
        ReleaseAll();
        Succeed();
    }

    Owned<ParallelNode> beforenode = ParallelNode::Get();
    TimerCtrl timer_;
};

// Chasing swords strike one after the other. Each record of the skill's own opens a sword.
class ZhuiJianNode final : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

    // Hits before the first own record go to beforeSwords_, later ones to the newest sword. A
    // sword whose fighter isn't found is kept, so its hits still play in their turn.
    void AddDamageListNode(const DamageList& damages, ActionList& actions) override {
        for (const BattleDamage& damage : damages) {
            NodePtr part = CreateAndDisplay(damage, actions, effects);
            if (IsOwn(damage)) swords_.push_back({ActorOf(damage.targeter), SequenceNode::Get()});
            (swords_.empty() ? beforeSwords_ : swords_.back().node)->AddNode(std::move(part));
        }
    }

private:
    static constexpr int swordEffect = 143;
    static constexpr float interval = 0.25f;  // real seconds
    struct Sword {
        BattleActor* target;
        Owned<SequenceNode> node;
    };

    void OnEnter() override {
        PlayCast({actiondata.aniName, [this] { DoNode(); }});
    }

    void DoNode() {
        DoTrigger(std::move(beforeSwords_));
        ShowReleaseEffects();
        DoZhuiJian();
    }

    // Plays the front sword and sets the timer for the next call, until the queue is empty. Three
    // swords strike at 0, 0.25 and 0.5 seconds, and the call at 0.75 finds none and succeeds; the
    // last hit thus gets an interval too.
    void DoZhuiJian() {
        if (swords_.empty()) return Succeed();
        Sword& sword = swords_.front();
        // Without a target no row is looked up, so the effect and the sound are both left out.
        if (const EffectData* look = sword.target ? RowEffect::Row(swordEffect) : nullptr) {
            RowEffect::Create(look, sword.target);
            RowEffect::PlaySound(look->sound);
        }
        DoTrigger(std::move(sword.node));
        // The reference sword ends here, so its node has to be moved out before.
        swords_.pop_front();
        timer_.StartTimer(interval, TimeMode::Once, [this] { DoZhuiJian(); });
    }

    Owned<SequenceNode> beforeSwords_ = SequenceNode::Get();
    std::deque<Sword> swords_;
    TimerCtrl timer_;
};

// A volley of swords: each record that hurts is one, with a hit effect of its own.
class MultipleSwordAttackNode final : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

    // A record that doesn't hurt joins the sword before it; with no sword yet it goes to
    // noTargetNode. The size is read before the push, so the first sword asks for effect 0 of the
    // cycle.
    void AddDamageListNode(const DamageList& damages, ActionList&) override {
        for (const BattleDamage& damage : damages) {
            if (damage.hp > 0)
                HitDamages.push_back(Parallel(Display(damage, {GetDamageEffect(HitDamages.size())})));
            else if (HitDamages.empty())
                noTargetNode.push_back(Display(damage, {}));
            else
                HitDamages.back()->AddNode(Display(damage, {}));
        }
    }

private:
    static constexpr float interval = 0.1f;  // real seconds

    // The cycle starts over after its eight effects: the ninth sword has hitCount 8, 8 % 8 = 0,
    // and shows 117 again.
    static int GetDamageEffect(std::size_t hitCount) {
        constexpr int cycle[] = {117, 125, 126, 127, 128, 129, 130, 131};
        return cycle[hitCount % std::size(cycle)];
    }

    void OnEnter() override {
        // The code below uses mActor without a check, so this has to come first.
        if (!CanAct()) return Fail();
        Face(nullptr);
        Owned<ParallelNode> hits = ParallelNode::Get();
        // The delays count from the moment the hits begin, not from the swing: the fourth sword
        // waits 3 * 0.1 = 0.3 real seconds after damageDelay, which runs in game time.
        for (std::size_t k = 0; k < HitDamages.size(); ++k)
            hits->AddNode(Sequence(WaitTimeNode(float(k) * interval), std::move(HitDamages[k])));
        Owned<ContainerNode> swing = Swing();
        swing->AddNode(NodePool::GetNode<EffectShowNode>(RowEffect::Row(actiondata.bulletEffectID), mActor));
        swing->AddNode(Sequence(WaitGameTimeNode(actiondata.damageDelay), std::move(hits)));
        // The preparation plays to its end before the swing, the volley's effect and the delay for
        // the hits begin together.
        DoTrigger(Sequence(mActor->GetPrepareEffectNode(&mSkill), std::move(swing)));
        Succeed();
    }

    std::vector<Owned<ParallelNode>> HitDamages;
};

}  // namespace

SkillNodePtr NewShiZuDuNode(const SkillCast& cast) { return NodePool::GetNode<ShiZuDuNode>(cast); }
SkillNodePtr NewBurnNode(const SkillCast& cast) { return NodePool::GetNode<BurnNode>(cast); }
SkillNodePtr NewZhuiJianNode(const SkillCast& cast) { return NodePool::GetNode<ZhuiJianNode>(cast); }
SkillNodePtr NewMultipleSwordAttackNode(const SkillCast& cast) {
    return NodePool::GetNode<MultipleSwordAttackNode>(cast);
}

}  // namespace game
