/*
 * Converts rows of the four events' shop tables into offers that the common shop code can sell.
 * Each New... function goes through MakeGoods with the message and its table's name, and the
 * constructor then picks the currency from the row's price type. The code for the event's own
 * currency differs between tables.
 */
#include "modes/seasonal/event_shop_infos.h"

#include "player/team_manager.h"

namespace game {

static AttributeName ownOrMoney(bool own, AttributeName currency) { return own ? currency : AttributeName::money; }

ChristmasShopInfo::ChristmasShopInfo(const ChristmasShopData& row, int count)
    : EventShopInfo({row.id, row.itemid, row.price, ownOrMoney(row.priceType == 0, AttributeName::christmas_point)},
                    count, row.priceType) {}

GoodsPtr ChristmasShopInfo::NewChristmasShopInfo(const NFMsg::MsgShopItem& msg) {
    return MakeGoods<ChristmasShopInfo, ChristmasShopData>(msg, "ChristmasShopData");
}

// Here price type 2 means the event's points, unlike the other three tables, where it is 0; any
// other value means money.
YuanDanShopInfo::YuanDanShopInfo(const YuanDanShopData& row, int count)
    : EventShopInfo({row.id, row.itemid, row.price, ownOrMoney(row.priceType == 2, AttributeName::yuandan_point)},
                    count, row.priceType) {}

GoodsPtr YuanDanShopInfo::NewYuanDanShopInfo(const NFMsg::MsgShopItem& msg) {
    return MakeGoods<YuanDanShopInfo, YuanDanShopData>(msg, "YuanDanShopData");
}

FestivalShopInfo::FestivalShopInfo(const FestivalShopData& row, int count)
    : EventShopInfo(
          {row.id, row.itemid, row.price, ownOrMoney(row.priceType == 0, AttributeName::festival_gold), row.discount},
          count, row.priceType, row.order) {}

GoodsPtr FestivalShopInfo::NewFestivalShopInfo(const NFMsg::MsgShopItem& msg) {
    return MakeGoods<FestivalShopInfo, FestivalShopData>(msg, "FestivalShopData");
}

// ShopType is kept beside the common terms because it decides whether the offer may be listed at
// all.
ZijiShopInfo::ZijiShopInfo(const AnniversaryShopData& row, int count)
    : EventShopInfo(
          {row.id, row.itemid, row.price, ownOrMoney(row.priceType == 0, AttributeName::znq_point), row.discount},
          count, row.priceType, row.order),
      ShopType(row.type) {}

GoodsPtr ZijiShopInfo::NewZijiShopInfo(const NFMsg::MsgShopItem& msg) {
    constexpr int eventLook = 2;
    const auto offer = MakeGoods<ZijiShopInfo, AnniversaryShopData>(msg, "AnniversaryShopData");
    // Plain items (type 0) and looks of type 2 pass; a look of type 1, for example, gives null, as
    // does a failed MakeGoods.
    return offer && (!offer->IsLook() || offer->ShopType == eventLook) ? offer : nullptr;
}

// These points are read from their own TeamManager getter; an offer for money uses the common
// balance.
int ZijiShopInfo::Balance() const {
    return Currency() == AttributeName::znq_point ? TeamManager::Instance->ZnqPoint() : ShopGoods::Balance();
}

}  // namespace game
