// The city's market: twelve of its table's goods at a time, and other ones after each refresh.
#include "sample/server/items/runes.h"
#include "sample/server/stock.h"
#include "sample/server/tasks/tasks.h"
#include "schema/shops.wire.h"
#include "schema/tables/city_rows.wire.h"
#include "schema/tables/client_rows.wire.h"

namespace sample {
namespace {

constexpr int marketPositions = 12, firstPositions = 5;
constexpr std::int64_t freeRefreshReturns = 2 * Clock::hour;

struct Market {
    std::size_t round = 0;
    std::set<int> sold;  // positions
    int freeUsed = 0, paidUsed = 0;
    std::int64_t freeReturnsAt = 0, day = 0;

    const game::MarketItemData& goodAt(int pos) const {
        const auto& goods = rows<game::MarketItemData>();
        return goods[(round * 3 + std::size_t(pos - 1) * 5) % goods.size()];
    }
};

Market& marketNow(Session& session) {
    Market& market = session.player->of<Market>();
    for (; market.freeUsed > 0 && market.freeReturnsAt <= session.clock().now(); --market.freeUsed)
        market.freeReturnsAt += freeRefreshReturns;
    if (std::exchange(market.day, session.clock().today()) != session.clock().today()) market.paidUsed = 0;
    return market;
}

void sendMarket(Session& session) {
    const Market& market = marketNow(session);
    NFMsg::LoadMarketAck ack{{}, int(market.freeReturnsAt), market.paidUsed, market.freeUsed};
    for (int pos = 1; pos <= marketPositions; ++pos)
        ack.shopitems.push_back({market.goodAt(pos).id, market.sold.contains(pos) ? 0 : 1});
    session.send(ack);
}

const Answer<NFMsg::MarketQueryReq> marketGoods([](Session& session, const NFMsg::MarketQueryReq&) {
    sendMarket(session);
});

const Answer<NFMsg::MarketRefreshReq> refreshMarket([](Session& session, const NFMsg::MarketRefreshReq&) {
    Market& market = marketNow(session);
    if (market.freeUsed < rows<game::GameParamData>().back().marketFreeCount) {
        if (market.freeUsed++ == 0) market.freeReturnsAt = session.clock().now() + freeRefreshReturns;
    } else {
        const auto* terms = row<game::MarketRefreshData>(market.paidUsed + 1);
        if (!terms || !Stock(session).pay(game::AttributeName::money, terms->price)) return;
        ++market.paidUsed;
    }
    ++market.round;
    market.sold.clear();
    sendMarket(session);
});

const Answer<NFMsg::MarketBuyReq> buyInMarket([](Session& session, const NFMsg::MarketBuyReq& request) {
    using enum game::AttributeName;
    Market& market = marketNow(session);
    Stock stock(session);
    if (request.pos < 1 || request.pos > stock.get(market_pos_count) || market.sold.contains(request.pos)) return;
    const game::MarketItemData& good = market.goodAt(request.pos);
    const auto currency = good.priceType == 3 ? soul_point : good.priceType == 2 ? money : gold;
    if (!stock.pay(currency, good.price * good.discount / 100)) return;
    if (good.runePos > 0)
        session.send(NFMsg::RuneAck{
            .rune = session.player->of<Runes>().make(good.itemId, good.runePos, good.runeQuality), .add = true});
    else
        stock.give(good.itemId, good.itemCount);
    market.sold.insert(request.pos);
    session.send(NFMsg::MarketBuyAck{request.pos});
    countDeed(session, Deed::BuyInMarket);
});

const Answer<NFMsg::MarketUnlockPosReq> openMarketPos([](Session& session, const NFMsg::MarketUnlockPosReq&) {
    using enum game::AttributeName;
    Stock stock(session);
    const auto* terms = row<game::MarketPosData>(stock.get(market_pos_count) + 1 - firstPositions);
    if (terms && stock.pay(terms->priceType == 1 ? gold : money, terms->price)) stock.add(market_pos_count, 1);
});

}  // namespace
}  // namespace sample
