#include "battle/play/perform/hit_groups.h"

namespace game {

NodePtr& NodesByActor::nodeOf(BattleActor* actor) {
    const auto found = std::ranges::find(entries_, actor, &Entry::actor);
    return found != entries_.end() ? found->node : entries_.emplace_back(Entry{actor, nullptr}).node;
}

void NodesByActor::AddBeside(BattleActor* actor, NodePtr node) {
    NodePtr& own = nodeOf(actor);
    own = ParallelNode::AppandParallel(std::move(own), std::move(node));
}

void NodesByActor::AddAfter(BattleActor* actor, NodePtr node) {
    NodePtr& own = nodeOf(actor);
    own = SequenceNode::AppandSequence(std::move(own), std::move(node));
}

bool NodesByActor::Has(const BattleActor* actor) const {
    return std::ranges::find(entries_, actor, &Entry::actor) != entries_.end();
}

NodePtr NodesByActor::Take(const BattleActor* actor) {
    const auto found = std::ranges::find(entries_, actor, &Entry::actor);
    if (found == entries_.end()) return nullptr;
    NodePtr node = std::move(found->node);
    entries_.erase(found);
    return node;
}

Owned<ParallelNode> NodesByActor::TakeTogether() {
    Owned<ParallelNode> all = ParallelNode::Get();
    for (Entry& entry : TakeAll()) all->AddNode(std::move(entry.node));
    return all;
}

bool HitGroups::AddToFirst(NodePtr node) {
    if (mDicTriggerNode.Empty()) return false;
    Add(mDicTriggerNode.Entries().front().actor, std::move(node));
    return true;
}

bool HitGroups::Start(const BattleActor* actor) {
    NodePtr group = mDicTriggerNode.Take(actor);
    if (!group) return false;
    mListTrigger.push_back(std::move(group));
    return true;
}

void HitGroups::StartAll() {
    for (NodesByActor::Entry& entry : mDicTriggerNode.TakeAll()) mListTrigger.push_back(std::move(entry.node));
}

bool HitGroups::Run() {
    if (mDicTriggerNode.Empty() && mListTrigger.empty()) return false;
    RunAll(mListTrigger);
    return true;
}

}  // namespace game
