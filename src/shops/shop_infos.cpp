/*
 * Builds the entries of the individual shops from a server message and a table row. A factory
 * hands the message to MakeGoods, which finds the row by shopPos and calls the constructor; that
 * turns the row into the common terms of item, price, currency, discount and limit. The base class
 * answers from those terms, and a shop overrides only where it differs. Several entries keep a
 * reference to their row instead of a copy, so the loaded tables must outlive them.
 */
#include "shops/shop_infos.h"

#include "doors/silent.h"
#include "model/item/item_info.h"
#include "player/team_manager.h"
#include "schema/tables/arena_rows.wire.h"
#include "schema/tables/city_rows.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/contract_rows.wire.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/shop_rows.wire.h"
#include "schema/tables/silent_rows.wire.h"
#include "schema/tables/tavern_rows.wire.h"

namespace game {

// FrameOf appends the quality, counting anything below 1 as 1.
std::string PlainFrameGoods::QualityIcon() const {
    return FrameOf(ItemType() == ItemSubType::Partner ? "qiyue-k" : "zbk-");
}

// ---- general, arena and peak shops

std::shared_ptr<GShopInfo> GShopInfo::NewGShopInfo(const NFMsg::MsgShopItem& msg) {
    // The second argument is just the table's name in the log line for a missing row.
    return MakeGoods<GShopInfo, GShopData>(msg, "gshop");
}
GShopInfo::GShopInfo(const GShopData& data, int count)
    : PlainFrameGoods({data.id, data.itemid, data.price, AttributeName::g_coin}, count) {}

std::shared_ptr<ArenaShopInfo> ArenaShopInfo::NewArenaShopInfo(const NFMsg::MsgShopItem& msg) {
    return MakeGoods<ArenaShopInfo, ArenaShopData>(msg);
}
ArenaShopInfo::ArenaShopInfo(const ArenaShopData& data, int count)
    : PlainFrameGoods({data.id, data.itemid, data.price, AttributeName::honor}, count) {}

std::shared_ptr<PeakShopInfo> PeakShopInfo::NewPeakShopInfo(const NFMsg::MsgShopItem& msg) {
    return MakeGoods<PeakShopInfo, PeakShopData>(msg);
}
// The discount is the percent that is paid, and Cost() applies it: a price of 200 at 80 costs 160.
// A row must therefore carry 100 for the full price.
PeakShopInfo::PeakShopInfo(const PeakShopData& data, int count)
    : PlainFrameGoods({data.id, data.itemid, data.price, AttributeName::money, data.discount}, count) {}

// ---- the silent tower

std::shared_ptr<SilentShopInfo> SilentShopInfo::NewSilentShopInfo(const NFMsg::MsgShopItem& msg) {
    return MakeGoods<SilentShopInfo, SilentShopData>(msg);
}
SilentShopInfo::SilentShopInfo(const SilentShopData& data, int count)
    : PlainFrameGoods({data.id, data.itemid, data.price, AttributeName::silent_gold}, count), mShopData(data) {}

int SilentShopInfo::TotalCount() const { return mShopData.itemcount; }
int SilentShopInfo::NeedLevel() const { return mShopData.needLevel; }
// With an itemcount of 0 a positive allowance replaces the server's count: an allowance of 5 gives
// 5 even if the count is 0. With an itemcount of 10, or no allowance, the server's count holds.
// SoldOut() and CanBuy() follow, as LeftCount() is virtual.
int SilentShopInfo::LeftCount() const {
    const int promised = TotalCount() == 0 ? Door::SilentShopFirstAllowance() : 0;
    return promised > 0 ? promised : ShopGoods::LeftCount();
}

// ---- runes

std::shared_ptr<RuneShopInfo> RuneShopInfo::NewRuneShopInfo(const NFMsg::MsgShopItem& msg) {
    return MakeGoods<RuneShopInfo, RuneShopData>(msg);
}
// An itemcount of 0 makes the stock endless, so LeftCount() is -1 whatever count arrives. The 100
// is there just to reach the last term.
RuneShopInfo::RuneShopInfo(const RuneShopData& data, int count)
    : ShopGoods({data.id, data.itemid, data.price, AttributeName::rune_point, 100, data.itemcount == 0}, count),
      shopData(data) {}

int RuneShopInfo::MaxCount() const { return shopData.itemcount; }
// Taken from the shop's row and not from the item; the frame follows it too, because FrameOf calls
// the virtual Quality().
QualityType RuneShopInfo::Quality() const { return QualityType(shopData.quality); }

// ---- contracts

template <class Row> static ShopGoods::Terms contractTerms(const Row& data, AttributeName currency) {
    // Serves the three contract tables, which share these field names. The discount isn't named
    // and stays at 100; a maxCount of 0 means no limit.
    return {
        .id = data.id, .item = data.itemId, .price = data.price, .currency = currency, .unlimited = data.maxCount == 0};
}

std::shared_ptr<PubContractInfo> PubContractInfo::NewPubContractInfo(const NFMsg::MsgShopItem& msg) {
    return MakeGoods<PubContractInfo, PubContractData>(msg, "PubContract");
}
PubContractInfo::PubContractInfo(const PubContractData& data, int count)
    : ShopGoods(contractTerms(data, AttributeName::None), count), maxCount(data.maxCount) {}
// The base class would look up a team attribute, and with the currency None there is none to look
// up. The coins are counted among the player's items instead.
int PubContractInfo::Balance() const {
    return TeamManager::Instance->GetItemCountByConfigID(GameParamData::Instance.partnerCoin);
}

std::shared_ptr<CardContractInfo> CardContractInfo::NewCardContractInfo(const NFMsg::MsgShopItem& msg) {
    return MakeGoods<CardContractInfo, CardContractData>(msg, "CardContract");
}
CardContractInfo::CardContractInfo(const CardContractData& data, int count)
    : ShopGoods(contractTerms(data, AttributeName::card_point), count), maxCount(data.maxCount) {}
int CardContractInfo::PartnerID() const { return item().PartnerCard(); }

std::shared_ptr<PartnerContractInfo> PartnerContractInfo::NewPartnerContractInfo(const NFMsg::MsgShopItem& msg) {
    return MakeGoods<PartnerContractInfo, PartnerContractData>(msg, "PartnerContract");
}
PartnerContractInfo::PartnerContractInfo(const PartnerContractData& data, int count)
    : ShopGoods(contractTerms(data, AttributeName::soul_point), count), maxCount(data.maxCount) {}

// ---- the market

static ShopGoods::Terms marketTerms(const MarketItemData& data) {
    // A priceType other than 2 or 3 is paid in gold.
    const AttributeName currency = data.priceType == 3   ? AttributeName::soul_point
                                   : data.priceType == 2 ? AttributeName::money
                                                         : AttributeName::gold;
    // The discount goes into the price here, and Cost() returns Price() so that it isn't taken
    // twice: 200 at 80 becomes 160, where DisCountPrice() would make it 128. The product is formed
    // in 64 bits so that a large price can't overflow, and the division rounds down: 99 at 85
    // gives 84.
    return {data.id, data.itemId, int(std::int64_t(data.price) * data.discount / 100), currency, data.discount};
}

std::shared_ptr<MarketItemInfo> MarketItemInfo::NewMarketItemInfo(const NFMsg::MsgShopItem& msg, int pos) {
    // The place isn't in the message; MakeGoods passes it on as the constructor's last argument.
    return MakeGoods<MarketItemInfo, MarketItemData>(msg, "MarketItemData", pos);
}
MarketItemInfo::MarketItemInfo(const MarketItemData& data, int count, int pos)
    : ShopGoods(marketTerms(data), count), mMarketItemData(data), pos(pos) {}

int MarketItemInfo::ItemCount() const { return mMarketItemData.itemCount; }
int MarketItemInfo::RunePos() const { return mMarketItemData.runePos; }
int MarketItemInfo::RuneQuality() const { return mMarketItemData.runeQuality; }

// The entry's own item was made with a count of 1 and no rune data, so it can't stand for the
// purchase. This one gets the row's count, quality and rune place.
ItemInfoPtr MarketItemInfo::Item() const {
    const ItemInfoPtr made = ItemInfo::NewItemInfo(ItemID(), ItemCount());
    made->SetRune(RuneQuality(), RunePos(), 0, 0);
    return made;
}
// For a rune the quality comes from the market row; other goods keep their item's.
QualityType MarketItemInfo::Quality() const {
    return ItemType() == ItemSubType::Rune ? QualityType(RuneQuality()) : ShopGoods::Quality();
}
std::string MarketItemInfo::IconFrame() const {
    return ItemType() == ItemSubType::Rune ? engine::join("zbbw-0", RunePos()) : ShopGoods::IconFrame();
}

// ---- tickets

TicketPtr TicketShopInfo::NewTicketShopInfo(int id, int count) {
    // Tickets may be made without a server message, so one is put together here to go through the
    // same checks in MakeGoods.
    return MakeGoods<TicketShopInfo, TicketShopData>({.shopPos = id, .count = count});
}
// A limitCount of 0 or less means endless stock: LeftCount() is then -1, while Count() still gives
// the raw number.
TicketShopInfo::TicketShopInfo(const TicketShopData& data, int count)
    : ShopGoods({data.id, data.itemid, data.price, AttributeName::ticket, data.discount, data.limitCount < 1}, count),
      mShopData(data) {}

int TicketShopInfo::LimitCount() const { return mShopData.limitCount; }
int TicketShopInfo::LimitType() const { return mShopData.limitType; }
int TicketShopInfo::RequireID() const { return mShopData.requireID; }
// Exactly 1 counts; other values are ordinary offers.
bool TicketShopInfo::IsBoss() const { return mShopData.isBoss == 1; }

}  // namespace game
