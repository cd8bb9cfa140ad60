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
    void give(int item, int count);  // below 0: takes. An item that stands for a currency goes to the purse
    void give(const Amounts& items);
    void giveGold(int amount) { add(game::AttributeName::gold, amount); }
    bool pay(const Amounts& items, int gold = 0);  // all or nothing

    // Currencies, and all other attributes of the player.
    int get(game::AttributeName name) const;
    void set(game::AttributeName name, int value);
    void add(game::AttributeName name, int amount);
    bool pay(game::AttributeName currency, std::int64_t price);

    // The currencies and items of a row of RewardTable; its runes and experience are the caller's. Returns what it
    // gave, for the answers that list it.
    std::vector<NFMsg::MsgRewardItem> giveReward(int reward, int times = 1);

    PlayerState& state;

private:
    Session& session;
};

}  // namespace sample
