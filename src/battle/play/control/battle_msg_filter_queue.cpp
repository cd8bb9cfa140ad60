#include "battle/play/control/battle_msg_filter_queue.h"

namespace game {

void BattleMsgFilterQueue::RouterCallback(std::function<void()> deliver) {
    if (bBlock)
        mQueue.push_back(std::move(deliver));
    else
        deliver();
}

void BattleMsgFilterQueue::TryUnBlock() {
    bBlock = false;
    while (!bBlock && !mQueue.empty()) {
        const std::function<void()> deliver = std::move(mQueue.front());
        mQueue.pop_front();
        deliver();
    }
}

void BattleMsgFilterQueue::Reset() {
    bBlock = false;
    mQueue.clear();
}

}  // namespace game
