// Lets the performances of a round overlap, but never two on one fighter or cell:
//     queue.Add(std::move(attack), {.actors = {attacker, target}, .lockNext = BattleConst::DEFAULT_LOCK_NEXT_TIME});
#pragma once
#include <algorithm>
#include <deque>
#include <initializer_list>

#include "battle/play/perform/composite_nodes.h"

namespace game {

// A few ids in the order they came. 0 is never among them: it is no fighter, and cell 0 counts as no conflict.
template <class Id> class IdSet {
public:
    IdSet() = default;
    IdSet(std::initializer_list<Id> ids) { AddAll(ids); }
    void Add(Id id) {
        if (id != 0 && !Has(id)) ids_.push_back(id);
    }
    template <class Ids> void AddAll(const Ids& ids) {
        for (const Id id : ids) Add(id);
    }
    bool Has(Id id) const { return std::ranges::find(ids_, id) != ids_.end(); }
    bool Overlaps(const IdSet& other) const {
        return std::ranges::any_of(ids_, [&other](Id id) { return other.Has(id); });
    }
    auto begin() const { return ids_.begin(); }
    auto end() const { return ids_.end(); }

private:
    std::vector<Id> ids_;
};
using ActorSet = IdSet<std::int64_t>;
using CellSet = IdSet<int>;  // as the engine numbers them

// What a performance needs for itself, and how it holds back the next one.
struct Claim {
    ActorSet actors{};
    CellSet cells{};
    float lockNext = 0;    // game seconds from its start in which nothing else starts
    bool notWait = false;  // starts even while its fighters or cells are busy
};

// An entry of a queue.
struct BattleSubNode {
    NodePtr mNode;
    Claim claim;
};

// Entries start strictly in order, each as soon as the lock time is over and what it claims is free.
class BattleQueueNode : public PerformNode {
public:
    static Owned<BattleQueueNode> Get() { return NodePool::GetNode<BattleQueueNode>(); }

    // Also while the queue runs. Without a node nothing is added.
    void Add(NodePtr node, Claim claim = {});
    void Insert(NodePtr node, Claim claim = {});  // as the next to start
    bool IsEmpty() const override { return waitList.empty() && doList.empty(); }

protected:
    ActionResult OnExcute() override;

private:
    void DoThings();
    void FindNext();
    bool CanDoNode(const Claim& claim) const;

    std::deque<BattleSubNode> waitList;
    std::vector<BattleSubNode> doList;  // started
    float mLockTime = 0;
};

}  // namespace game
