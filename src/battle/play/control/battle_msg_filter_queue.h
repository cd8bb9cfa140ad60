// Holds the server's battle messages back, in their order, while the battle scene is not ready for them.
#pragma once
#include <deque>
#include <functional>

namespace game {

class BattleMsgFilterQueue {
public:
    // Delivers a message now, or keeps it for later.
    void RouterCallback(std::function<void()> deliver);

    void DoBlock() { bBlock = true; }
    void TryUnBlock();
    void Reset();  // opens without delivering what is held

private:
    bool bBlock = false;
    std::deque<std::function<void()>> mQueue;
};

}  // namespace game
