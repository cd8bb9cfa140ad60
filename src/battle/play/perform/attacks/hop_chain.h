// The hops of something that goes from fighter to fighter. A record's helpParam numbers its hop from 1; 0 stays in the
// hop of the record before.
#pragma once
#include <deque>

#include "battle/play/perform/perform_node.h"

namespace game {

class HopChain {
public:
    struct Hop {
        int number;
        BattleActor* target;  // of its first record
        NodePtr perform;
    };

    // The hop that the next record belongs to. None, with an error: it would open one, but its target isn't there.
    Hop* HopOf(const BattleDamage& damage, BattleActor* target);
    bool Empty() const { return hops_.empty(); }
    Hop TakeFirst();

private:
    std::deque<Hop> hops_;
    int current_ = 0;
};

}  // namespace game
