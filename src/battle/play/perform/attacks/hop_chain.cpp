/*
 * Sorts damage records, fed in one by one, into a queue of hops: HopOf fills the back while
 * TakeFirst empties the front.
 */
#include "battle/play/perform/attacks/hop_chain.h"

#include "battle/play/perform/battle_damage.h"
#include "engine/base/log.h"

namespace game {

HopChain::Hop* HopChain::HopOf(const BattleDamage& damage, BattleActor* target) {
    // With current_ at 1, a 0 or 1 stays and a 2 moves on to 2. A 5 is logged, but also counts as
    // hop 2.
    if (damage.helpParam != 0 && damage.helpParam != current_ && damage.helpParam != ++current_)
        engine::error("damage helpparma index error :", damage.helpParam, "  currIndex want is:", current_);
    if (!hops_.empty() && hops_.back().number == current_) return &hops_.back();
    if (target) return &hops_.emplace_back(Hop{current_, target, nullptr});
    engine::error(current_, " damage not find target:", damage.targeter);
    return nullptr;
}

HopChain::Hop HopChain::TakeFirst() {
    // The queue must not be empty here; callers ask Empty() first.
    Hop first = std::move(hops_.front());
    hops_.pop_front();
    return first;
}

}  // namespace game
