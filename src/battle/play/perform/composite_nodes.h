// Nodes that run other nodes:
//     return Sequence(std::move(effect), Parallel(std::move(reaction), std::move(number), WaitTimeNode(0.2f)));
// A child that fails counts as ended like any other. Wherever a child is asked for, none may be given.
#pragma once
#include "battle/play/perform/perform_node.h"

namespace game {

class ContainerNode : public PerformNode {
public:
    virtual void AddNode(NodePtr node) = 0;
};

class CompositeNode : public ContainerNode {
public:
    void AddNode(NodePtr node) override;
    const std::vector<NodePtr>& GetChirdList() const { return cmdList; }

protected:
    std::vector<NodePtr> cmdList;  // those that haven't ended
};

// One after the other. A child that ends lets the next one begin in the same step.
class SequenceNode : public CompositeNode {
public:
    static Owned<SequenceNode> Get() { return NodePool::GetNode<SequenceNode>(); }
    // `rawNode` itself, made longer, when it is a sequence already.
    static Owned<SequenceNode> AppandSequence(NodePtr rawNode, NodePtr appendNode);

protected:
    ActionResult OnExcute() override;
};

class ParallelNode : public CompositeNode {
public:
    static Owned<ParallelNode> Get() { return NodePool::GetNode<ParallelNode>(); }
    static Owned<ParallelNode> AppandParallel(NodePtr rawNode, NodePtr appendNode);

protected:
    ActionResult OnExcute() override;
};

template <class... Nodes> Owned<SequenceNode> Sequence(Nodes... nodes) {
    Owned<SequenceNode> all = SequenceNode::Get();
    (all->AddNode(std::move(nodes)), ...);
    return all;
}
template <class... Nodes> Owned<ParallelNode> Parallel(Nodes... nodes) {
    Owned<ParallelNode> all = ParallelNode::Get();
    (all->AddNode(std::move(nodes)), ...);
    return all;
}

// Steps each node once, in order, and drops those that end. One that is appended meanwhile is stepped too.
// True: none is left.
bool RunAll(std::vector<NodePtr>& nodes);

// The root: runs one piece of work at a time and tells when it has succeeded.
class ThingNode : public PerformNode {
public:
    // The work takes its first step at once. It goes behind a queue that still runs, and replaces anything else.
    // Without a callback the last one stays; without a node the callback is called at once.
    void ExecuteNode(NodePtr node, std::function<void()> onEnd);
    bool CompleteThing() const { return !mCurNode; }
    void Cancel() { mCurNode.reset(); }
    // One frame. The end callback comes last, and may destroy the runner.
    ActionResult OnExcute() override;

    bool lockThing = false;  // new work is refused

private:
    void tellEnd() const;
    NodePtr mCurNode;
    std::function<void()> actionEnd;
};

}  // namespace game
