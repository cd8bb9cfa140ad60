// What answers take from a player and give him. The client hears of each change.
//     Stock stock(session);
//     if (stock.pay({{2001, 40}})) ...
#pragma once
#include "sample/server/design_rows.h"
#include "sample/server/player_state.h"
#include "sample/server/session.h"

namespace sample {

class Stock {
public:
    explicit Stock(Session& session) : state(session.player->of<PlayerState>()), session(session) {}

    int count(int item) const;
    void give(int item, int count);  // below 0: takes
    void give(const Amounts& items);
    void giveGold(int amount);
    bool pay(const Amounts& items, int gold = 0);  // all or nothing

    PlayerState& state;

private:
    Session& session;
};

}  // namespace sample
