// What the four seasonal events share. They run for the veteran only.
#pragma once
#include "sample/server/session.h"
#include "sample/server/shop.h"

namespace sample {

struct Seasons {
    std::int64_t start = 0, end = 0, shopsEnd = 0;  // 0: no event is announced
};

void summonWithContracts(Session& session, int hero);

// The shop of a table's rows. Those of `ownPriceType` cost `own`, all others money.
template <class Rows> Shop eventShop(std::string name, const Rows& rows, int ownPriceType, game::AttributeName own) {
    Shop shop{std::move(name), {}};
    for (const auto& one : rows) {
        int price = one.price;
        if constexpr (requires { one.discount; }) price = price * one.discount / 100;
        shop.offers.push_back({one.id, one.itemid, one.itemcount, price,
                               one.priceType == ownPriceType ? own : game::AttributeName::money});
    }
    return shop;
}

struct BossHunt {      // of the new year
    int life = 10000;  // the boss's share
    int damage = 0, freeFights = 0;
};

}  // namespace sample
