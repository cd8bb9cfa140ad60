// A shop with a fixed stock for each player.
//     const Offer stone{.id = 1, .item = 3001, .stock = 5, .price = 20, .currency = jialan_gold};
//     Shop towerShop(Session& session) { return {"tower", {stone}, nextWeek(session)}; }
//     if (const auto left = towerShop(session).buy(session, request.id, request.count)) session.send(...);
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "core/attribute_name.h"
#include "sample/server/new_day.h"
#include "schema/common.wire.h"

namespace sample {

class Session;

struct Offer {
    int id, item;
    int stock;  // below 0: it never runs out
    int price;
    game::AttributeName currency;
    int count = 1;  // of the item, for one price
};

struct Shop {
    std::string name;  // under which a player's purchases are kept
    std::vector<Offer> offers;
    std::int64_t renewal = 0;  // all is in stock again then; 0: never

    std::vector<NFMsg::MsgShopItem> list(Session& session) const;
    // Takes the whole price and hands over the goods. What is left then; none: too few are left, or he can't pay.
    std::optional<int> buy(Session& session, int id, int count) const;
};

}  // namespace sample
