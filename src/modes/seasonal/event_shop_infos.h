// The offers of the four events' shops. Each is paid with its event's own currency, or with money.
#pragma once
#include "schema/tables/seasonal_rows.wire.h"
#include "shops/shop_goods.h"

namespace game {

struct EventShopInfo : ShopGoods {
    EventShopInfo(const Terms& terms, int count, int priceType, int order = 0)
        : ShopGoods(terms, count), PriceType(priceType), Order(order) {}
    static const EventShopInfo& Of(const ShopGoods& goods) { return static_cast<const EventShopInfo&>(goods); }
    int PriceType, Order;
};

struct ChristmasShopInfo : EventShopInfo {
    ChristmasShopInfo(const ChristmasShopData& row, int count);
    static GoodsPtr NewChristmasShopInfo(const NFMsg::MsgShopItem& msg);
};

struct YuanDanShopInfo : EventShopInfo {
    YuanDanShopInfo(const YuanDanShopData& row, int count);
    static GoodsPtr NewYuanDanShopInfo(const NFMsg::MsgShopItem& msg);
};

struct FestivalShopInfo : EventShopInfo {
    FestivalShopInfo(const FestivalShopData& row, int count);
    static GoodsPtr NewFestivalShopInfo(const NFMsg::MsgShopItem& msg);
};

struct ZijiShopInfo : EventShopInfo {
    ZijiShopInfo(const AnniversaryShopData& row, int count);
    static GoodsPtr NewZijiShopInfo(const NFMsg::MsgShopItem& msg);  // none also for a look that the shop can't show
    static const ZijiShopInfo& Of(const ShopGoods& goods) { return static_cast<const ZijiShopInfo&>(goods); }
    int Balance() const override;
    bool IsLook() const { return ShopType != 0; }
    int ShopType;  // 0: an item, else the look of the city that it grants
};

}  // namespace game
