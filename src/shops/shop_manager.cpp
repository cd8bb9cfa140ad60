// What the shops are asked, and what follows from their goods. The answers: shop_answers.cpp.
#include "shops/shop_manager.h"

#include <algorithm>

#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/gifts.wire.h"
#include "schema/shops.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/shop_rows.wire.h"

namespace game {

// ---- requests

void ShopManager::QueryGshop() { Send(NFMsg::QueryGshopReq{}); }
// Requests change nothing locally. Stock and lists change when the answer arrives, and the
// player's means aren't checked here: CanBuy() is the caller's business.
void ShopManager::BuyGShop(int shopPos, int count) { Send(NFMsg::GshopBuyReq{shopPos, count}); }
void ShopManager::QueryArenaShop() { Send(NFMsg::QueryArenaShopReq{}); }
void ShopManager::BuyArenaShop(int shopPos, int count) { Send(NFMsg::ArenaShopBuyReq{shopPos, count}); }
void ShopManager::QueryPeakShop() { Send(NFMsg::QueryPeakShopReq{}); }
void ShopManager::BuyPeakShop(int shopPos, int count) { Send(NFMsg::PeakShopBuyReq{shopPos, count}); }
void ShopManager::QuerySilentShop() { Send(NFMsg::QuerySilentShopReq{}); }
void ShopManager::BuySilentShop(int shopPos, int count) { Send(NFMsg::SilentShopBuyReq{shopPos, count}); }
void ShopManager::QueryRuneShop() { Send(NFMsg::QueryRuneShopReq{}); }
void ShopManager::BuyRuneShop(int shopPos) { Send(NFMsg::RuneShopBuyReq{shopPos}); }
void ShopManager::QueryPubContract() { Send(NFMsg::QueryPubContractReq{}); }
void ShopManager::BuyPubContract(int shopPos) { Send(NFMsg::PubContractBuyReq{shopPos}); }
void ShopManager::QueryCardContract() { Send(NFMsg::QueryCardContractReq{}); }
void ShopManager::BuyCardContract(int shopPos) { Send(NFMsg::CardContractBuyReq{shopPos}); }
void ShopManager::QueryPartnerContract() { Send(NFMsg::QueryPartnerContractReq{}); }
void ShopManager::BuyPartnerContract(int shopPos) { Send(NFMsg::PartnerContractBuyReq{shopPos}); }
void ShopManager::PubShopQuery() { NetworkManager::Instance().ImportantSend(NFMsg::PubShopQueryReq{}); }
void ShopManager::PubShopRefresh() { Send(NFMsg::PubShopRefreshReq{}); }
// If the hero has left the place, or a refresh is pending, nothing is sent and the caller isn't
// told.
void ShopManager::PubShopBuy(int pos, const PartnerPubData& offer) {
    if (SitsThere(pos, offer)) Send(NFMsg::PubShopBuyReq{pos});
}
void ShopManager::MarketQuery() { Send(NFMsg::MarketQueryReq{}); }
void ShopManager::MarketRefresh() { Send(NFMsg::MarketRefreshReq{}); }
// Sends the place and not the row's id, since the same row may lie in more than one place. A stale
// offer is dropped silently.
void ShopManager::MarketBuy(const MarketItemInfo& good) {
    if (LiesThere(good)) Send(NFMsg::MarketBuyReq{good.Pos()});
}
void ShopManager::MarketUnlock() { Send(NFMsg::MarketUnlockPosReq{}); }
void ShopManager::QueryTicket() { Send(NFMsg::QueryTicketShopReq{}); }
void ShopManager::BuyTicket(int shopPos, int count) { Send(NFMsg::TicketBuyReq{shopPos, count}); }
void ShopManager::QueryBPGift() { Send(NFMsg::QueryBargainPriceGiftReq{}); }
void ShopManager::SendBPGift(int config, int partner) { Send(NFMsg::BargainPriceGiftReq{config, partner}); }
void ShopManager::SendBPGiftCard(int config, int card) { Send(NFMsg::BargainGiftCardReq{config, card}); }
void ShopManager::SendGhostGiftBuy(int config, int partner) { Send(NFMsg::GhostGiftBuyReq{config, partner}); }
void ShopManager::SendNewbieGift(int config) { Send(NFMsg::NewbieGiftReq{config}); }
void ShopManager::SendSevenGift() { Send(NFMsg::SevenGiftReq{}); }

// ---- goods

bool ShopManager::HasShopItem(ShopType type, int configID) const {
    using enum ShopType;
    // The id means an item for the first three shops, but a hero for the card contracts.
    switch (type) {
        case ArenaShop: return mListArenaShopInfo.HasInStock(configID);
        case GShop: return mListGshopInfo.HasInStock(configID);
        case Peak: return mListPeakShopInfo.HasInStock(configID);
        case CardContract:
            // Compares the hero on the card, so HasInStock, which compares item ids, wouldn't do.
            return std::ranges::any_of(mListCardContractInfo.Entries(), [configID](const auto& card) {
                return card->PartnerID() == configID && !card->SoldOut();
            });
        // These are named so that they don't reach the range test below, which would say yes to
        // those lying inside it.
        case KingdomSpoil:
        case AdventureBoss:
        case BraveCopyUp:
        case BagPartnerCardExchange:
        case BagRuneExchange:
        case Legend:
        case Goddess: return false;
        // For the remaining types no stock is looked at: being within the range is enough. The
        // result therefore depends on the order of the enum's values.
        default: return type >= ArenaShop && type <= GameRecommend;
    }
}

// Always gives five places. With three heroes known, places 3 and 4 stay null; heroes beyond the
// fifth are ignored. Callers have to expect null.
std::array<const PartnerPubData*, 5> ShopManager::ShopPartnerList() const {
    std::array<const PartnerPubData*, 5> slots{};
    for (std::size_t i = 0; i < std::min(slots.size(), mListShopPartner.size()); ++i)
        slots[i] = row<PartnerPubData>(mListShopPartner[i]);
    return slots;
}

// The server sells by the place, and has a new list before the player does.
bool ShopManager::SitsThere(int pos, const PartnerPubData& offer) const {
    // Compares addresses, so the offer must be the table's own row and not a copy. The pos has to
    // be 0 to 4, or at() throws. The pending refresh is tested first, as the stored list may
    // already be outdated on the server.
    return !IsUnderWay<NFMsg::PubShopRefreshReq>() && ShopPartnerList().at(std::size_t(pos)) == &offer;
}
bool ShopManager::LiesThere(const MarketItemInfo& good) const {
    return !IsUnderWay<NFMsg::MarketRefreshReq>() &&
           std::ranges::any_of(mListMarketItemInfo.Entries(), [&good](const auto& one) {
               // Compares values, because a reload makes new entries and the caller may still hold
               // an old one. Both are needed: if place 2 held row 7 and now holds row 9, the place
               // alone would buy the wrong good.
               return one->Pos() == good.Pos() && one->ConfigID() == good.ConfigID();
           });
}

int ShopManager::MarketFreeCount() const {
    // Takes the count from the last market answer off the configured allowance. It is kept from
    // going negative: 3 allowed and 5 counted gives 0.
    return std::max(GameParamData::Instance.marketFreeCount - TeamManager::Instance->MarketFreeCount(), 0);
}

// ---- the ticket shop

TicketPtr ShopManager::GetTicketItem(int config, int count) {
    // The count matters only for an offer not yet listed; a known one keeps its own stock. The new
    // entry is added to the list so that a later purchase answer finds and updates it.
    if (TicketPtr known = mListTicketShopInfo.Find(config)) return known;
    const TicketPtr made = TicketShopInfo::NewTicketShopInfo(config, count);
    if (made) mListTicketShopInfo.Add(made);
    return made;
}

// An offer that needs another one appears once that one's raw count is 0. Count() is used, not
// LeftCount(), which would be -1 for an unlimited offer. If the required offer isn't listed, this
// one stays hidden.
bool ShopManager::IsView(const TicketShopInfo& info) const {
    if (info.RequireID() == 0) return true;
    const TicketPtr required = mListTicketShopInfo.Find(info.RequireID());
    return required && required->Count() == 0;
}

std::vector<TicketPtr> ShopManager::GetTicketShopList() {
    const auto rows = LoaderManager::Instance->GetAllConfigData<TicketShopData>();
    if (rows.empty()) engine::error("TicketShopData List is Empty !!!");
    std::vector<TicketPtr> shown;
    // Goes through the table and not the server's list, so an offer the server didn't mention
    // appears with its full limit. This is why the method isn't const: it may add entries on the
    // way.
    for (const TicketShopData& data : rows)
        if (const TicketPtr offer = GetTicketItem(data.id, data.limitCount); offer && IsView(*offer))
            shown.push_back(offer);
    // The parts compare in turn, false before true: available before sold out, limited before
    // unlimited, then among limited ones the lower percent paid, so 50 comes before 80. The
    // quality is negated to put the higher one first. The id settles ties, so that the order
    // doesn't change between calls.
    std::ranges::sort(shown, {}, [](const TicketPtr& offer) {
        return std::tuple(offer->SoldOut(), !offer->IsLimit(), offer->IsLimit() ? offer->Discount() : 0,
                          -int(offer->Quality()), offer->ConfigID());
    });
    return shown;
}

// ---- bargain packs

BPGiftPtr ShopManager::GetBPGiftInfo(int config) const {
    // Null means the pack is unknown; OnBargains relies on that to decide between updating and
    // creating.
    const auto found = std::ranges::find(mDicBPGift, config, &BargainPriceGiftInfo::ConfigID);
    return found == mDicBPGift.end() ? nullptr : *found;
}

// A pack has to match the type, be open to the team's level and not be finished. Its count rises
// with purchases, so 0 means not bought yet; includeEmpty lets the bought ones in as well.
std::vector<BPGiftPtr> ShopManager::GetBPGiftList(BPGiftType bpType, bool includeEmpty) const {
    std::vector<BPGiftPtr> packs;
    for (const BPGiftPtr& pack : mDicBPGift)
        if ((bpType == BPGiftType::all || pack->GiftType() == bpType) &&
            TeamManager::Instance->Level() >= pack->NeedLv() && !pack->IsFinish() &&
            (includeEmpty || pack->Count() == 0))
            packs.push_back(pack);
    return packs;
}

// Picks the highest GiftType among the packs not bought yet; between equals the earlier one wins.
// An empty list is handled first, because max_element would return an end that can't be read.
BPGiftPtr ShopManager::GetFistBPGift() const {
    const std::vector<BPGiftPtr> packs = GetBPGiftList(BPGiftType::all, false);
    return packs.empty() ? nullptr : *std::ranges::max_element(packs, {}, &BargainPriceGiftInfo::GiftType);
}

}  // namespace game
