// Shapes when, and whether, a callback runs.
#pragma once
#include <functional>

#include "core/timers.h"
#include "engine/base/signal.h"

namespace game {

// Many requests in one frame give one call, in the next one. Nothing runs once its owner is gone.
class FrameAction {
public:
    static inline int waitFrame = 1;
    float waitTime = 1;  // seconds, for FireAction2

    explicit FrameAction(std::function<void()> mianAction = nullptr) : mianAction(std::move(mianAction)) {}
    FrameAction(const FrameAction&) = delete;

    std::function<void()> mianAction;
    void FireAction();
    void FireAction2();  // after waitTime; requests that come meanwhile give one more call

private:
    TimerCtrl timer_;
    bool mbWaiting_ = false, askNext_ = false;
};

// Passes changes on unless its owner is muted. What is muted is dropped, not kept for later.
class ActionCallFilter {
public:
    bool Mute = false;
    template <class... Params, class... Args>
    void CallAction(const engine::Action<Params...>& action, Args&&... args) const {
        if (!Mute) action(std::forward<Args>(args)...);
    }
};

}  // namespace game
