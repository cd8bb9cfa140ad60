/*
 * Drives a node through its life and supplies the two plainest kinds, one that works on entry and
 * one that waits on a clock. In RunNode the stored actionResult decides whether the node is
 * entered, OnExcute gives the result of the step, and an ended result leads to OnExit. Constructor
 * and destructor keep one shared count of the nodes that exist.
 */
#include "battle/play/perform/perform_node.h"

#include "engine/base/clock.h"

namespace game {

namespace {

int nodesOut = 0;

class WorkNode final : public PerformNode {
public:
    explicit WorkNode(std::function<void()> work) : work_(std::move(work)) {}

private:
    void OnEnter() override {
        actionResult = ActionResult::Success;
        work_();
    }
    std::function<void()> work_;
};

class WaitNode final : public PerformNode {
public:
    using Now = double (engine::Clock::*)() const;
    WaitNode(float seconds, Now now) : mTime(seconds), now_(now) {}

private:
    double now() const { return (engine::clock().*now_)(); }
    void OnEnter() override { mStartTime = now(); }
    ActionResult OnExcute() override {
        // A wait of 0 seconds ends in the step that starts it, since OnExcute follows OnEnter at
        // once.
        return now() - mStartTime >= mTime ? ActionResult::Success : ActionResult::Running;
    }
    float mTime;
    double mStartTime = 0;
    Now now_;
};

}  // namespace

PerformNode::PerformNode() { ++nodesOut; }
PerformNode::~PerformNode() { --nodesOut; }

ActionResult PerformNode::RunNode() {
    if (actionResult == ActionResult::Inactive) {
        // Stored before OnEnter, so that an end stored there stands and OnExcute can report it in
        // this same call.
        actionResult = ActionResult::Running;
        OnEnter();
    }
    const ActionResult result = OnExcute();
    // The result isn't written back, so a node that ends by returning Success from OnExcute may
    // still have Running stored; the owner must go by the return value.
    if (HasEnded(result)) OnExit();
    return result;
}

void NodeReturn::operator()(PerformNode* node) const {
    node->forget();  // first, since tidying up may cancel clips and moves that would call back
    node->ResetData();
    delete node;
}

int NodePool::NodesOut() { return nodesOut; }

NodePtr InstantNode(std::function<void()> work) { return NodePool::GetNode<WorkNode>(std::move(work)); }
NodePtr WaitTimeNode(float seconds) { return NodePool::GetNode<WaitNode>(seconds, &engine::Clock::realtime); }
NodePtr WaitGameTimeNode(float seconds) { return NodePool::GetNode<WaitNode>(seconds, &engine::Clock::time); }

}  // namespace game
