#pragma once
#include "battle/play/perform/perform_node.h"
#include "engine/base/clock.h"

namespace game {

// A node whose phases follow the game clock. It waits for no model, so it ends whatever happens to the models.
class TimedNode : public PerformNode {
protected:
    // In a later frame, even for 0 seconds.
    void after(float seconds, std::function<void()> phase) {
        due_ = engine::clock().time() + seconds;
        frame_ = engine::clock().frameCount();
        next_ = std::move(phase);
    }
    ActionResult OnExcute() override {
        if (next_ && engine::clock().frameCount() > frame_ && engine::clock().time() >= due_)
            std::exchange(next_, {})();
        return actionResult;
    }

private:
    std::function<void()> next_;
    double due_ = 0;
    std::int64_t frame_ = 0;
};

}  // namespace game
