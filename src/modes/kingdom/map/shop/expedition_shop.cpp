#include "modes/kingdom/map/shop/expedition_shop.h"

#include "net/network_manager.h"
#include "schema/kingdom_map.wire.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace game {
namespace {

struct KingdomShopInfo : ShopGoods {
    KingdomShopInfo(const KingdomExpShopData& row, int count)
        : ShopGoods({row.id, row.itemID, row.cost, AttributeName::gold, 100, row.limitCount <= 0}, count) {}
};

}  // namespace

void ExpeditionShop::Init() {
    messages_.Register<NFMsg::QueyKingdomExpeditionShopAck>([this](const NFMsg::QueyKingdomExpeditionShopAck& ack) {
        shop_time = ack.refresh_time - 1;
        ShopList.Load(ack.shopitems,
                      [](const auto& one) { return MakeGoods<KingdomShopInfo, KingdomExpShopData>(one); });
        actionLoadShop();
    });
    messages_.Register<NFMsg::KingdomExpeditionShopBuyAck>([this](const NFMsg::KingdomExpeditionShopBuyAck& ack) {
        ShopList.SetLeft(ack.shoppos, ack.leftcount);
        actionLoadShop();
    });
}

void ExpeditionShop::Clear() {
    messages_.UnRegisterAll();
    ShopList.Clear();
}

void ExpeditionShop::QueyExpeditionShop() { Send(NFMsg::QueyKingdomExpeditionShopReq{}); }
void ExpeditionShop::ExpeditionShopBuy(int id) { Send(NFMsg::KingdomExpeditionShopBuyReq{.pos = id}); }

}  // namespace game
