// The contract of all nodes:
//     class Bow : public PerformNode {
//         void OnEnter() override { actor_->Play("bow", weak([this] { actionResult = ActionResult::Success; })); }
//     };
//     sequence->AddNode(NodePool::GetNode<Bow>(actor));
#pragma once
#include <functional>
#include <utility>

#include "battle/play/perform/fwd.h"
#include "engine/base/handle.h"

namespace game {

enum class ActionResult { Inactive = 0, Success = 1, Running = 2, Failure = 3, None = 4 };

constexpr bool HasEnded(ActionResult result) {
    return result == ActionResult::Success || result == ActionResult::Failure;
}

class PerformNode : public engine::Tracked {
public:
    PerformNode();
    PerformNode(const PerformNode&) = delete;
    virtual ~PerformNode();

    // The one way to step a node: enters it the first time, and exits it when it reports its end.
    ActionResult RunNode();
    // False: the root runs new work after this node and not in its place.
    virtual bool IsEmpty() const { return true; }

    // A node ends by storing Success or Failure here, or by returning one from OnExcute.
    ActionResult actionResult = ActionResult::Inactive;

protected:
    virtual void OnEnter() {}
    virtual ActionResult OnExcute() { return actionResult; }
    virtual void OnExit() {}
    // The owner lets go, whether the node has ended, still runs or never began: take back what it left on the field.
    // Settings need no clearing, since no node is used twice.
    virtual void ResetData() {}

    // For tweens, clips and timers: a callback that does nothing once this node is gone.
    template <class Call> auto weak(Call call) {
        return [self = engine::Handle<PerformNode>(this), call = std::move(call)](
                   auto&&... args) -> std::enable_if_t<std::is_invocable_v<const Call&, decltype(args)...>> {
            if (self) call(std::forward<decltype(args)>(args)...);
        };
    }

private:
    friend struct NodeReturn;
};

namespace NodePool {

// Always a fresh node, so that nothing of an earlier use can show.
template <class T, class... Args> Owned<T> GetNode(Args&&... args) {
    return Owned<T>(new T(std::forward<Args>(args)...));
}
int NodesOut();  // how many exist

}  // namespace NodePool

// Does its work when it is entered, and ends in the same step.
NodePtr InstantNode(std::function<void()> work);

// Real time: the battle speed doesn't shorten it.
NodePtr WaitTimeNode(float seconds);
NodePtr WaitGameTimeNode(float seconds);

}  // namespace game
