// player01 can enter and play every feature without any set-up. A feature adds what he needs for it in its own file:
//     const Veteran tavernGoods([](Player& player, const Clock& clock) {
//         auto& state = player.of<PlayerState>();
//         state.own(heroCoin, 20);
//         state.attribute(AttributeName::pub_refresh_free) = 1;
//         player.of<Tavern>().nextRefresh = clock.now() + Clock::hour;
//     });
// These run after what veteran.cpp gives him, and in no order among themselves.
#pragma once
#include <functional>

#include "sample/server/clock.h"
#include "sample/server/player.h"
#include "sample/server/player_state.h"

namespace sample {

struct Veteran {
    static constexpr std::int64_t id = 10001;  // of his account, too

    explicit Veteran(std::function<void(Player&, const Clock&)> equip);
    static void make(Player& player, const Clock& clock);
};

}  // namespace sample
