// Nodes that wait for the moment at which their fighter is hit.
#pragma once
#include "battle/play/perform/composite_nodes.h"

namespace game {

// One node a fighter, in the order in which the fighters first came.
class NodesByActor {
public:
    struct Entry {
        BattleActor* actor;
        NodePtr node;
    };

    // Together with what the fighter has already, or after it.
    void AddBeside(BattleActor* actor, NodePtr node);
    void AddAfter(BattleActor* actor, NodePtr node);

    bool Has(const BattleActor* actor) const;
    NodePtr Take(const BattleActor* actor);  // none: it has nothing
    std::vector<Entry> TakeAll() { return std::exchange(entries_, {}); }
    Owned<ParallelNode> TakeTogether();
    const std::vector<Entry>& Entries() const { return entries_; }
    bool Empty() const { return entries_.empty(); }

private:
    NodePtr& nodeOf(BattleActor* actor);
    std::vector<Entry> entries_;
};

// What a bullet or a bolt carries: a group for each fighter, waiting or started.
class HitGroups {
public:
    void Add(BattleActor* actor, NodePtr node) { mDicTriggerNode.AddBeside(actor, std::move(node)); }
    bool AddToFirst(NodePtr node);  // false: no group waits

    bool Start(const BattleActor* actor);  // false: nothing waited for it
    void StartAll();
    // One step of what has started. False: there was nothing left, neither waiting nor started.
    bool Run();

private:
    NodesByActor mDicTriggerNode;
    std::vector<NodePtr> mListTrigger;
};

}  // namespace game
