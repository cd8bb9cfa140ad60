/*
 * Merges repeated requests into delayed calls through one timer and one waiting flag, which both
 * methods share: while either waits, a request to the other starts no timer.
 */
#include "core/deferred_actions.h"

namespace game {

void FrameAction::FireAction() {
    if (!mianAction || mbWaiting_) return;
    mbWaiting_ = true;
    timer_.StopAll();
    timer_.StartFramer(waitFrame, TimeMode::Once, [this] {
        mbWaiting_ = false;
        const auto action = mianAction;  // it may end the owner
        if (action) action();
    });
}

void FrameAction::FireAction2() {
    if (!mianAction) return;
    if (mbWaiting_) {
        askNext_ = true;
        return;
    }
    askNext_ = false;
    mbWaiting_ = true;
    timer_.StopAll();
    timer_.StartTimer(waitTime, TimeMode::Once, [this] {
        mbWaiting_ = false;
        const auto action = mianAction;
        // Rearms before the action runs, because the action may destroy this object.
        if (askNext_) FireAction2();
        if (action) action();
    });
}

}  // namespace game
