#include "battle/play/perform/composite_nodes.h"

namespace game {

namespace {

template <class Composite> Owned<Composite> appendTo(NodePtr rawNode, NodePtr appendNode) {
    Owned<Composite> all;
    if (dynamic_cast<Composite*>(rawNode.get())) {
        all.reset(static_cast<Composite*>(rawNode.release()));
    } else {
        all = Composite::Get();
        all->AddNode(std::move(rawNode));
    }
    all->AddNode(std::move(appendNode));
    return all;
}

// Out of the list first: a node that goes may set off callbacks that add to it.
void dropAt(std::vector<NodePtr>& nodes, std::size_t index) {
    const NodePtr ended = std::move(nodes[index]);
    nodes.erase(nodes.begin() + std::ptrdiff_t(index));
}

}  // namespace

void CompositeNode::AddNode(NodePtr node) {
    if (node) cmdList.push_back(std::move(node));
}

Owned<SequenceNode> SequenceNode::AppandSequence(NodePtr rawNode, NodePtr appendNode) {
    return appendTo<SequenceNode>(std::move(rawNode), std::move(appendNode));
}

ActionResult SequenceNode::OnExcute() {
    while (!cmdList.empty() && HasEnded(cmdList.front()->RunNode())) dropAt(cmdList, 0);
    return cmdList.empty() ? ActionResult::Success : ActionResult::Running;
}

Owned<ParallelNode> ParallelNode::AppandParallel(NodePtr rawNode, NodePtr appendNode) {
    return appendTo<ParallelNode>(std::move(rawNode), std::move(appendNode));
}

ActionResult ParallelNode::OnExcute() { return RunAll(cmdList) ? ActionResult::Success : ActionResult::Running; }

bool RunAll(std::vector<NodePtr>& nodes) {
    for (std::size_t i = 0; i < nodes.size();) {
        if (!nodes[i] || HasEnded(nodes[i]->RunNode()))
            dropAt(nodes, i);
        else
            ++i;
    }
    return nodes.empty();
}

void ThingNode::ExecuteNode(NodePtr node, std::function<void()> onEnd) {
    if (lockThing) return;
    if (mCurNode && !mCurNode->IsEmpty()) node = Sequence(std::move(mCurNode), std::move(node));
    mCurNode = std::move(node);
    if (onEnd) actionEnd = std::move(onEnd);
    if (mCurNode)
        OnExcute();
    else
        tellEnd();
}

ActionResult ThingNode::OnExcute() {
    if (!mCurNode) return ActionResult::Running;
    const ActionResult result = mCurNode->RunNode();
    if (HasEnded(result)) mCurNode.reset();
    if (result == ActionResult::Success) tellEnd();
    return result;
}

void ThingNode::tellEnd() const {
    if (const std::function<void()> end = actionEnd) end();  // a copy: it may hand in new work with another one
}

}  // namespace game
