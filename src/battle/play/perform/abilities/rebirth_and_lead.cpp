// The owner falls and is born again; the owner leads a whole side forward.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/abilities/ability_nodes.h"

namespace game {
namespace {

// The owner seems to die; then the records play one after the other.
class LunHuiNode final : public AbilityNodeBase {
public:
    using AbilityNodeBase::AbilityNodeBase;

    void AddDamageListNode(const DamageList& damages, ActionList& actions) override {
        for (const BattleDamage& damage : damages) sequence->AddNode(CreateAndDisplay(damage, actions, effects));
    }

private:
    void OnEnter() override {
        const auto fallen = [this] {
            DoTrigger(std::move(sequence));
            Succeed();
        };
        if (!mActor) return fallen();
        mActor->DestoryActorUI();
        mActor->SetFakeDying();
        if (mActor->OwnerActor() && mActor->OwnerActor()->IsPlayAnim("die")) return fallen();
        PlayClip({.clip = "die", .release = {}, .then = Cast::Then::Hold, .end = fallen});
    }

    Owned<SequenceNode> sequence = SequenceNode::Get();
};

// The ability's moves start column by column, the foremost first, so that nobody walks into another.
class AllSoldierMoveNode final : public AbilityNodeBase {
public:
    using AbilityNodeBase::AbilityNodeBase;

    void AddActionListNode(ActionList& list) override {
        for (NFMsg::BattleAction& one : list)
            actions.push_back({schedule.GetActionActor(one), bool(one.move), QueueOf(one)});
    }

private:
    static constexpr float columnTime = 0.15f;
    struct ActionNode {
        const BattleActor* actor;
        bool moves;
        NodePtr node;
    };

    void OnEnter() override {
        groupByColumn();
        PlayCast({action ? action->aniName : "buff", [this] { EventTrigger(); }});
    }

    // Each column takes the leading run of actions that fit it; what is left comes last.
    void groupByColumn() {
        const int colCount = BattleFormationHelper::ColCount;
        const bool leftStart = !mActor || !mActor->IsMyTeam;
        for (int i = 0; i < colCount; ++i) {
            const int column = leftStart ? i : colCount - i;
            addGroup([column](const ActionNode& one) {
                return one.actor && (!one.moves || BattleFormationHelper::GetCol(one.actor->RawPos) == column);
            });
        }
        addGroup([](const ActionNode&) { return true; });
    }

    // A fighter's later actions play after its first, in the group of that.
    void addGroup(const std::function<bool(const ActionNode&)>& fits) {
        Owned<ParallelNode> group = ParallelNode::Get();
        for (; !actions.empty() && fits(actions.front()); actions.pop_front()) {
            ActionNode& next = actions.front();
            if (next.actor && chains_.contains(next.actor)) {
                chains_[next.actor]->AddNode(std::move(next.node));
                continue;
            }
            Owned<SequenceNode> chain = Sequence(std::move(next.node));
            chains_[next.actor] = chain.get();
            group->AddNode(std::move(chain));
        }
        if (!group->GetChirdList().empty()) groups_.push_back(std::move(group));
    }

    void EventTrigger() {
        ReleaseAll();
        for (std::size_t i = 0; i < groups_.size(); ++i)
            DoTrigger(Sequence(WaitGameTimeNode(float(i) * columnTime), std::move(groups_[i])));
        Succeed();
    }

    std::deque<ActionNode> actions;  // not grouped yet
    std::vector<NodePtr> groups_;
    std::map<const BattleActor*, SequenceNode*> chains_;
};

}  // namespace

AbilityNodePtr NewLunHuiNode(const AbilityCast& cast) { return NodePool::GetNode<LunHuiNode>(cast); }
AbilityNodePtr NewAllSoldierMoveNode(const AbilityCast& cast) { return NodePool::GetNode<AllSoldierMoveNode>(cast); }

}  // namespace game
