// The shops that are paid with game currencies: their requests, and the goods as the server told them last. It checks
// nothing and shows nothing; the windows do.
//     whileOpen += ShopManager::Instance->actionLoadArenaShop.add([this] { Refresh(); });
//     ShopManager::Instance->QueryArenaShop();
#pragma once
#include <array>

#include "core/game_data.h"
#include "core/game_time.h"
#include "core/shop_type.h"
#include "engine/base/signal.h"
#include "shops/bargain_price_gift_info.h"
#include "shops/shop_infos.h"

namespace game {

struct PartnerPubData;

class ShopManager final : public IGameData {
public:
    static inline ShopManager* Instance = nullptr;
    ShopManager();
    ~ShopManager() override;
    void Init() override;
    void Clear() override;

    // Of most kinds it only says that the shop exists. `configID`: an item; for CardContract a hero.
    bool HasShopItem(ShopType type, int configID) const;

    // In all shops: `shopPos` is the entry's ConfigID(); times are server seconds, one before the server's.

    // ---- the general shop
    void QueryGshop(), BuyGShop(int shopPos, int count);
    const GoodsOf<GShopInfo>& GShopList() const { return mListGshopInfo; }
    std::int64_t GshopRefreshTime() const { return gshopRefreshTime; }
    engine::Action<> actionLoadGshop;

    // ---- arena and peak tournament
    void QueryArenaShop(), BuyArenaShop(int shopPos, int count);
    const GoodsOf<ArenaShopInfo>& ArenaShopList() const { return mListArenaShopInfo; }
    std::int64_t ArenaShopTime() const { return arenaShopRefreshTime; }
    engine::Action<> actionLoadArenaShop;

    void QueryPeakShop(), BuyPeakShop(int shopPos, int count);
    const GoodsOf<PeakShopInfo>& PeakShopList() const { return mListPeakShopInfo; }
    DateTime PeakShopTime() const { return GameTime::GetCurDataTime(peakShopFinishTime); }  // when it closes
    engine::Action<> actionLoadPeak;

    // ---- the silent tower
    void QuerySilentShop(), BuySilentShop(int shopPos, int count);
    const GoodsOf<SilentShopInfo>& SilentShopList() const { return mListSilentShopInfo; }
    std::int64_t SilentShopTime() const { return silentShopRefreshTime; }
    engine::Action<> actionLoadSilentShop;

    // ---- runes
    void QueryRuneShop(), BuyRuneShop(int shopPos);
    const GoodsOf<RuneShopInfo>& RuneShopList() const { return mListRuneShopInfo; }
    std::int64_t RuneShopRefreshTime() const { return runeShopRefreshTime; }
    engine::Action<std::int64_t> actionLoadRuneShop;  // the rune that was bought; 0 after a list

    // ---- contracts
    void QueryPubContract(), BuyPubContract(int shopPos);
    const GoodsOf<PubContractInfo>& PubContractList() const { return mListPubContractInfo; }
    std::shared_ptr<PubContractInfo> GetPubContract(int id) const { return mListPubContractInfo.Find(id); }
    std::int64_t PubContractRefreshTime() const { return pubContractRefreshTime; }
    engine::Action<int> actionLoadPubContract;  // the row that was bought; 0 after a list

    void QueryCardContract(), BuyCardContract(int shopPos);
    const GoodsOf<CardContractInfo>& CardContractList() const { return mListCardContractInfo; }
    std::int64_t CardContractRefreshTime() const { return cardContractRefreshTime; }
    engine::Action<> actionLoadCardContract;

    void QueryPartnerContract(), BuyPartnerContract(int shopPos);
    const GoodsOf<PartnerContractInfo>& PartnerContractList() const { return mListPartnerContractInfo; }
    std::int64_t PartnerContractRefreshTime() const { return partnerContractRefreshTime; }
    engine::Action<> actionLoadPartnerContract;

    // ---- the tavern's heroes, by slot from 0
    void PubShopQuery(), PubShopRefresh();
    void PubShopBuy(int pos, const PartnerPubData& offer);  // nothing, if another one sits there by now
    bool SitsThere(int pos, const PartnerPubData& offer) const;
    std::array<const PartnerPubData*, 5> ShopPartnerList() const;     // none: bought, or empty
    engine::Action<const std::vector<int>&, int> actionPubShopQuery;  // the slots' rows, and `lastCount`
    engine::Action<int, bool> actionPubShopBuy;                       // slot, bought

    // ---- the city's market, by position from 1
    void MarketQuery(), MarketRefresh(), MarketUnlock();
    void MarketBuy(const MarketItemInfo& good);  // nothing, if another one lies there by now
    bool LiesThere(const MarketItemInfo& good) const;
    const GoodsOf<MarketItemInfo>& MarketItemList() const { return mListMarketItemInfo; }
    int MarketFreeCount() const;  // free refreshes left today
    engine::Action<> actionLoadMarket;

    // ---- the ticket shop. An offer that the server hasn't listed has its whole stock.
    void QueryTicket(), BuyTicket(int shopPos, int count);
    std::vector<TicketPtr> GetTicketShopList();  // the visible ones, in the order to show
    TicketPtr GetTicketItem(int config, int count);
    bool IsView(const TicketShopInfo& info) const;
    engine::Action<const TicketPtr&> actionTicketShopUpdate;  // the offer that was bought; none after a list

    // ---- bargain packs
    void QueryBPGift(), SendBPGift(int config, int partner), SendBPGiftCard(int config, int card),
        SendGhostGiftBuy(int config, int partner);
    BPGiftPtr GetBPGiftInfo(int config) const;
    std::vector<BPGiftPtr> GetBPGiftList(BPGiftType bpType, bool includeEmpty) const;  // empty: bought
    BPGiftPtr GetFistBPGift() const;
    bool HasBPGiftInfo() const { return GetFistBPGift() != nullptr; }
    // The pack, or -1 when all are gone; whether it has just been bought; the card that came with it.
    engine::Action<int, bool, int> actionBargainPriceGiftChange;

    // ---- gifts
    void SendNewbieGift(int config), SendSevenGift();

private:
    class Answers;
    std::unique_ptr<Answers> answers_;
    engine::Subscription cardReward_;

    GoodsOf<GShopInfo> mListGshopInfo;
    GoodsOf<ArenaShopInfo> mListArenaShopInfo;
    GoodsOf<PeakShopInfo> mListPeakShopInfo;
    GoodsOf<SilentShopInfo> mListSilentShopInfo;
    GoodsOf<RuneShopInfo> mListRuneShopInfo;
    GoodsOf<PubContractInfo> mListPubContractInfo;
    GoodsOf<CardContractInfo> mListCardContractInfo;
    GoodsOf<PartnerContractInfo> mListPartnerContractInfo;
    GoodsOf<MarketItemInfo> mListMarketItemInfo;
    GoodsOf<TicketShopInfo> mListTicketShopInfo;
    std::vector<int> mListShopPartner;
    std::vector<BPGiftPtr> mDicBPGift;  // in the order they came
    std::int64_t gshopRefreshTime = 0, arenaShopRefreshTime = 0, peakShopFinishTime = 0, silentShopRefreshTime = 0,
                 runeShopRefreshTime = 0, pubContractRefreshTime = 0, cardContractRefreshTime = 0,
                 partnerContractRefreshTime = 0;
};

}  // namespace game
