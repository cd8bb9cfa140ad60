// The honor shop, stocked each day, and the peak shop, stocked each season.
#include "sample/server/arena/peak.h"
#include "sample/server/design_rows.h"
#include "sample/server/new_day.h"
#include "sample/server/session.h"
#include "sample/server/shop.h"
#include "schema/shops.wire.h"
#include "schema/tables/arena_rows.wire.h"

namespace sample {
namespace {

Shop honorShop(const Session& session) {
    Shop shop{"honor", {}, nextDay(session)};
    for (const auto& goods : rows<game::ArenaShopData>())
        shop.offers.push_back({goods.id, goods.itemid, goods.itemcount, goods.price, game::AttributeName::honor});
    return shop;
}

const Answer<NFMsg::QueryArenaShopReq> honorGoods([](Session& session, const auto&) {
    const Shop shop = honorShop(session);
    session.send(NFMsg::LoadArenaShopAck{shop.list(session), int(shop.renewal)});
});

const Answer<NFMsg::ArenaShopBuyReq> buyHonorGoods([](Session& session, const NFMsg::ArenaShopBuyReq& request) {
    if (const auto left = honorShop(session).buy(session, request.shopPos, request.buyCount))
        session.send(NFMsg::ArenaShopBuyAck{request.shopPos, *left});
});

Shop peakShop(const Session& session) {
    Shop shop{"peak " + std::to_string(session.player->of<PeakSeason>().number), {}};
    for (const auto& goods : rows<game::PeakShopData>())
        shop.offers.push_back(
            {goods.id, goods.itemid, goods.itemcount, goods.price * goods.discount / 100, game::AttributeName::money});
    return shop;
}

const Answer<NFMsg::QueryPeakShopReq> peakGoods([](Session& session, const auto&) {
    session.send(NFMsg::LoadPeakShopAck{peakShop(session).list(session), int(peakPhaseEnd(session, PeakSeason::end))});
});

const Answer<NFMsg::PeakShopBuyReq> buyPeakGoods([](Session& session, const NFMsg::PeakShopBuyReq& request) {
    if (session.player->of<PeakSeason>().phase != PeakSeason::end) return;
    if (const auto left = peakShop(session).buy(session, request.shopPos, request.buyCount))
        session.send(NFMsg::PeakShopBuyAck{request.shopPos, *left});
});

}  // namespace
}  // namespace sample
