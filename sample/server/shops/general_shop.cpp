// The general shop: ten of everything, each day.
#include "sample/server/design_rows.h"
#include "sample/server/new_day.h"
#include "sample/server/session.h"
#include "sample/server/shop.h"
#include "schema/shops.wire.h"
#include "schema/tables/shop_rows.wire.h"

namespace sample {
namespace {

Shop generalShop(const Session& session) {
    Shop shop{"general", {}, nextDay(session)};
    for (const auto& goods : rows<game::GShopData>())
        shop.offers.push_back({goods.id, goods.itemid, 10, goods.price, game::AttributeName::g_coin});
    return shop;
}

const Answer<NFMsg::QueryGshopReq> generalGoods([](Session& session, const NFMsg::QueryGshopReq&) {
    const Shop shop = generalShop(session);
    session.send(NFMsg::LoadGshopAck{shop.list(session), shop.renewal});
});

const Answer<NFMsg::GshopBuyReq> buyGeneralGoods([](Session& session, const NFMsg::GshopBuyReq& request) {
    if (const auto left = generalShop(session).buy(session, request.shopPos, request.buyCount))
        session.send(NFMsg::GshopBuyAck{request.shopPos, *left});
});

}  // namespace
}  // namespace sample
