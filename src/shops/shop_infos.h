// The entries of the shops that ShopManager serves. A factory gives none when a row is missing.
#pragma once
#include "shops/shop_goods.h"

namespace game {

struct ArenaShopData;
struct CardContractData;
struct GShopData;
struct MarketItemData;
struct PartnerContractData;
struct PeakShopData;
struct PubContractData;
struct RuneShopData;
struct SilentShopData;
struct TicketShopData;

// Shows hero cards in the frame of ordinary items.
class PlainFrameGoods : public ShopGoods {
public:
    using ShopGoods::ShopGoods;
    std::string QualityIcon() const override;
};

class GShopInfo : public PlainFrameGoods {
public:
    static std::shared_ptr<GShopInfo> NewGShopInfo(const NFMsg::MsgShopItem& msg);
    GShopInfo(const GShopData& data, int count);
};

class ArenaShopInfo : public PlainFrameGoods {
public:
    static std::shared_ptr<ArenaShopInfo> NewArenaShopInfo(const NFMsg::MsgShopItem& msg);
    ArenaShopInfo(const ArenaShopData& data, int count);
};

class PeakShopInfo : public PlainFrameGoods {
public:
    static std::shared_ptr<PeakShopInfo> NewPeakShopInfo(const NFMsg::MsgShopItem& msg);
    PeakShopInfo(const PeakShopData& data, int count);
};

class SilentShopInfo : public PlainFrameGoods {
public:
    static std::shared_ptr<SilentShopInfo> NewSilentShopInfo(const NFMsg::MsgShopItem& msg);
    SilentShopInfo(const SilentShopData& data, int count);
    int TotalCount() const;  // 0: the best floor decides
    int NeedLevel() const;
    int LeftCount() const override;  // before the first floor that allows purchases: what that floor will allow

private:
    const SilentShopData& mShopData;
};

class RuneShopInfo : public ShopGoods {
public:
    static std::shared_ptr<RuneShopInfo> NewRuneShopInfo(const NFMsg::MsgShopItem& msg);
    RuneShopInfo(const RuneShopData& data, int count);
    int MaxCount() const;
    QualityType Quality() const override;

private:
    const RuneShopData& shopData;
};

// Paid with hero coins, which are an item: it has no Currency().
class PubContractInfo : public ShopGoods {
public:
    static std::shared_ptr<PubContractInfo> NewPubContractInfo(const NFMsg::MsgShopItem& msg);
    PubContractInfo(const PubContractData& data, int count);
    int MaxCount() const { return maxCount; }
    int Balance() const override;
    std::string QualityIcon() const override { return FrameOf("qiyue-k"); }

private:
    int maxCount;
};

class CardContractInfo : public ShopGoods {
public:
    static std::shared_ptr<CardContractInfo> NewCardContractInfo(const NFMsg::MsgShopItem& msg);
    CardContractInfo(const CardContractData& data, int count);
    int MaxCount() const { return maxCount; }
    int PartnerID() const;  // the hero on the card

private:
    int maxCount;
};

class PartnerContractInfo : public ShopGoods {
public:
    static std::shared_ptr<PartnerContractInfo> NewPartnerContractInfo(const NFMsg::MsgShopItem& msg);
    PartnerContractInfo(const PartnerContractData& data, int count);
    int MaxCount() const { return maxCount; }

private:
    int maxCount;
};

// Its Price() has the discount in it.
class MarketItemInfo : public ShopGoods {
public:
    static std::shared_ptr<MarketItemInfo> NewMarketItemInfo(const NFMsg::MsgShopItem& msg, int pos);
    MarketItemInfo(const MarketItemData& data, int count, int pos);
    int Pos() const { return pos; }  // from 1; the market sells by it
    int ItemCount() const, RunePos() const, RuneQuality() const;
    bool IsEmpty() const { return SoldOut(); }
    AttributeName PriceType() const { return Currency(); }
    ItemInfoPtr Item() const;  // what one purchase gives
    int Cost() const override { return Price(); }
    QualityType Quality() const override;
    std::string IconFrame() const override;

private:
    const MarketItemData& mMarketItemData;
    int pos;
};

// Its discount is only a badge: Price() is what it costs.
class TicketShopInfo : public ShopGoods {
public:
    static std::shared_ptr<TicketShopInfo> NewTicketShopInfo(int id, int count);
    TicketShopInfo(const TicketShopData& data, int count);
    int Count() const { return count; }
    bool IsLimit() const { return LimitCount() > 0; }
    int LimitCount() const, LimitType() const;
    int RequireID() const;  // the offer that has to be sold out first; 0: none
    bool IsBoss() const;    // it summons the dragons, and gives no item
    int Cost() const override { return Price(); }
    std::string QualityIcon() const override { return IsBoss() ? FrameOf("zbk-") : ShopGoods::QualityIcon(); }
    std::string IconFrame() const override { return IsBoss() ? std::string() : ShopGoods::IconFrame(); }

private:
    const TicketShopData& mShopData;
};
using TicketPtr = std::shared_ptr<TicketShopInfo>;

}  // namespace game
