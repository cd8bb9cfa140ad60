// The shop service's life, and what the server tells it.
#include "doors/shops.h"
#include "kit/rewards/treasure_window.h"
#include "model/item/item_info.h"
#include "net/msg_listener.h"
#include "player/player_gifts.h"
#include "player/player_services.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/gifts.wire.h"
#include "schema/shops.wire.h"
#include "shops/shop_manager.h"
#include "shops/store/purchase_window.h"
#include "shops/store/turntable_window.h"
#include "ui/ui_manager.h"

namespace game {

// Being nested, it writes the manager's lists and times directly. A list answer replaces the
// stored goods and then fires that shop's action; a purchase answer mostly patches the stock of
// one entry and fires the same action. Listeners therefore find the new state already stored, and
// have to read it again rather than wait for a separate purchase event.
class ShopManager::Answers {
public:
    // TeamManager::Instance and its gifts must exist by now, since both are used here without a
    // check.
    explicit Answers(ShopManager& shops) : shops(shops) {
        messages_.Register(
            this, &Answers::OnGshop, &Answers::OnGshopBuy, &Answers::OnArenaShop, &Answers::OnArenaShopBuy,
            &Answers::OnPeakShop, &Answers::OnPeakShopBuy, &Answers::OnSilentShop, &Answers::OnSilentShopBuy,
            &Answers::OnRuneShop, &Answers::OnRuneShopBuy, &Answers::OnPubContract, &Answers::OnPubContractBuy,
            &Answers::OnCardContract, &Answers::OnCardContractBuy, &Answers::OnPartnerContract,
            &Answers::OnPartnerContractBuy, &Answers::OnPubShop, &Answers::OnPubShopBuy, &Answers::OnMarket,
            &Answers::OnMarketBuy, &Answers::OnTicketShop, &Answers::OnTicketBuy, &Answers::OnBargains,
            &Answers::OnBargainCardBuy, &Answers::OnGhostGiftBuy, &Answers::OnSevenGift);
        TeamManager& team = *TeamManager::Instance;
        given_ += team.actionGetGiftItem.add(OnPackOpened);
        // An open turntable window suppresses this call, so the win is shown from here only when
        // that window is closed.
        given_ += team.gifts->updateConfigAndFate.add([](int sector, int bond) {
            if (!UIManager::Instance()->IsOpen<TurntableWindow>()) TurntableWindow::ShowWon(sector, bond);
        });
    }

private:
    // Loads first and fires last, because the listeners read the list and the time from the
    // manager. The time is kept one below what the server sent: 600 is stored as 599, and 0 as -1.
    void OnGshop(const NFMsg::LoadGshopAck& ack) {
        shops.mListGshopInfo.Load(ack.shopitems, GShopInfo::NewGShopInfo);
        shops.gshopRefreshTime = ack.refreshTime - 1;
        shops.actionLoadGshop();
    }
    // The buycount is stored as what is left, not subtracted from the stock: an answer of 3 leaves
    // 3. If shoppos isn't listed, SetLeft changes nothing, but the action fires all the same.
    void OnGshopBuy(const NFMsg::GshopBuyAck& ack) {
        shops.mListGshopInfo.SetLeft(ack.shoppos, ack.buycount);
        shops.actionLoadGshop();
    }

    void OnArenaShop(const NFMsg::LoadArenaShopAck& ack) {
        shops.mListArenaShopInfo.Load(ack.shopitems, ArenaShopInfo::NewArenaShopInfo);
        shops.arenaShopRefreshTime = ack.refreshTime - 1;
        shops.actionLoadArenaShop();
    }
    void OnArenaShopBuy(const NFMsg::ArenaShopBuyAck& ack) {
        shops.mListArenaShopInfo.SetLeft(ack.shoppos, ack.leftcount);
        shops.actionLoadArenaShop();
    }

    // Works like the refreshing shops, but the time kept is a finish time, again reduced by one.
    void OnPeakShop(const NFMsg::LoadPeakShopAck& ack) {
        shops.mListPeakShopInfo.Load(ack.shopitems, PeakShopInfo::NewPeakShopInfo);
        shops.peakShopFinishTime = ack.finishTime - 1;
        shops.actionLoadPeak();
    }
    void OnPeakShopBuy(const NFMsg::PeakShopBuyAck& ack) {
        shops.mListPeakShopInfo.SetLeft(ack.shoppos, ack.leftcount);
        shops.actionLoadPeak();
    }

    void OnSilentShop(const NFMsg::LoadSilentShopAck& ack) {
        shops.mListSilentShopInfo.Load(ack.shopitems, SilentShopInfo::NewSilentShopInfo);
        shops.silentShopRefreshTime = ack.refreshTime - 1;
        shops.actionLoadSilentShop();
    }
    void OnSilentShopBuy(const NFMsg::SilentShopBuyAck& ack) {
        shops.mListSilentShopInfo.SetLeft(ack.shoppos, ack.leftcount);
        shops.actionLoadSilentShop();
    }

    void OnRuneShop(const NFMsg::QueryRuneShopAck& ack) {
        shops.mListRuneShopInfo.Load(ack.shopitems, RuneShopInfo::NewRuneShopInfo);
        shops.runeShopRefreshTime = ack.refreshTime - 1;
        // This action carries a rune id. A full load passes 0, while a purchase passes the id from
        // the answer, so listeners can tell the two apart.
        shops.actionLoadRuneShop(0);
    }
    void OnRuneShopBuy(const NFMsg::RuneShopBuyAck& ack) {
        shops.mListRuneShopInfo.SetLeft(ack.shoppos, ack.leftcount);
        shops.actionLoadRuneShop(ack.runeid);
    }

    // ---- contracts

    void OnPubContract(const NFMsg::LoadPubContractAck& ack) {
        shops.mListPubContractInfo.Load(ack.shopitems, PubContractInfo::NewPubContractInfo);
        shops.pubContractRefreshTime = ack.refreshTime - 1;
        // 0 stands for a full load here too; after a purchase the argument is the shoppos of the
        // contract that was bought.
        shops.actionLoadPubContract(0);
    }
    void OnPubContractBuy(const NFMsg::PubContractBuyAck& ack) {
        shops.mListPubContractInfo.SetLeft(ack.shoppos, ack.buycount);
        shops.actionLoadPubContract(ack.shoppos);
    }

    void OnCardContract(const NFMsg::LoadCardContractAck& ack) {
        shops.mListCardContractInfo.Load(ack.shopitems, CardContractInfo::NewCardContractInfo);
        shops.cardContractRefreshTime = ack.refreshTime - 1;
        shops.actionLoadCardContract();
    }
    void OnCardContractBuy(const NFMsg::CardContractBuyAck& ack) {
        shops.mListCardContractInfo.SetLeft(ack.shoppos, ack.buycount);
        shops.actionLoadCardContract();
    }

    void OnPartnerContract(const NFMsg::LoadPartnerContractAck& ack) {
        shops.mListPartnerContractInfo.Load(ack.shopitems, PartnerContractInfo::NewPartnerContractInfo);
        shops.partnerContractRefreshTime = ack.refreshTime - 1;
        shops.actionLoadPartnerContract();
    }
    void OnPartnerContractBuy(const NFMsg::PartnerContractBuyAck& ack) {
        shops.mListPartnerContractInfo.SetLeft(ack.shoppos, ack.buycount);
        shops.actionLoadPartnerContract();
    }

    // ---- the tavern's heroes, the market, tickets

    void OnPubShop(const NFMsg::PubShopQueryAck& ack) {
        // Stored before the action fires, so that ShopPartnerList() already gives the new heroes
        // when a listener calls it.
        shops.mListShopPartner = ack.partners;
        shops.actionPubShopQuery(ack.partners, ack.lastCount);
    }
    // The place is set to 0 and not erased, because purchases go by index and the other heroes
    // must keep theirs: buying pos 1 of {11, 12, 13} leaves {11, 0, 13}. The range is checked
    // before the cast, as a negative pos would turn into a huge index. A positive result empties
    // the place, but listeners are told of success only when it is exactly 1.
    void OnPubShopBuy(const NFMsg::PubShopBuyAck& ack) {
        if (ack.result > 0 && ack.pos >= 0 && ack.pos < int(shops.mListShopPartner.size()))
            shops.mListShopPartner[std::size_t(ack.pos)] = 0;
        shops.actionPubShopBuy(ack.pos, ack.result == 1);
    }

    void OnMarket(const NFMsg::LoadMarketAck& ack) {
        // Counts the server's items, not the entries made. Load calls the lambda for an item even
        // if its row turns out to be missing, so with three items and an unknown second one the
        // entries get places 1 and 3, which still match the server's.
        int pos = 0;
        shops.mListMarketItemInfo.Load(ack.shopitems, [&pos](const NFMsg::MsgShopItem& one) {
            return MarketItemInfo::NewMarketItemInfo(one, ++pos);
        });
        // The market's time and counts live in the TeamManager, and this time is stored unchanged.
        // They are set before the action so that MarketFreeCount() is up to date for the
        // listeners.
        TeamManager& team = *TeamManager::Instance;
        team.SetMarketRefreshTime(ack.refreshTime);
        team.SetMarketRefreshCount(ack.refreshCount);
        team.SetMarketFreeCount(ack.freeCount);
        shops.actionLoadMarket();
    }
    // Here shoppos is the place in the market and not the row's id, so SetLeft, which searches by
    // id, can't be used. A purchase takes the whole offer: its stock becomes 0 and the entry stays
    // in its place. Entries() copies pointers, so the change reaches the listed goods.
    void OnMarketBuy(const NFMsg::MarketBuyAck& ack) {
        for (const auto& slot : shops.mListMarketItemInfo.Entries())
            if (slot->Pos() == ack.shoppos) slot->SetLeftCount(0);
        shops.actionLoadMarket();
    }

    void OnTicketShop(const NFMsg::QueryTicketShopAck& ack) {
        shops.mListTicketShopInfo.Load(ack.shopitems, [](const NFMsg::MsgShopItem& one) {
            return TicketShopInfo::NewTicketShopInfo(one.shopPos, one.count);
        });
        // A null offer tells listeners that the whole list was replaced; OnTicketBuy passes the
        // one offer that changed.
        shops.actionTicketShopUpdate(nullptr);
    }
    void OnTicketBuy(const NFMsg::TicketBuyAck& ack) {
        // Entries() returns a new vector, so a listener may add offers to the list, as
        // GetTicketShopList() can, without disturbing this loop. If the offer isn't listed, no
        // action fires.
        for (const TicketPtr& offer : shops.mListTicketShopInfo.Entries()) {
            if (offer->ConfigID() != ack.shopPos) continue;
            offer->SetLeftCount(ack.leftCount);
            shops.actionTicketShopUpdate(offer);
        }
    }

    // ---- packs and gifts

    void OnBargains(const NFMsg::BargainPriceGiftAck& ack) {
        // An empty answer means that no packs are left, reported with the id -1. A filled one is
        // merged instead: packs it doesn't mention stay as they are.
        if (ack.gift.empty()) {
            shops.mDicBPGift.clear();
            shops.actionBargainPriceGiftChange(-1, false, 0);
        }
        for (const NFMsg::MsgBargainPriceGift& one : ack.gift) {
            BPGiftPtr pack = shops.GetBPGiftInfo(one.giftid);
            // Has to be worked out before UpdateMsg receives the new count. A rise from 0 to 1 is
            // a purchase; a pack seen for the first time isn't, even if it arrives with a count of
            // 1, so the first query doesn't look like a series of purchases.
            const bool bought = pack && one.count > pack->Count();
            if (pack)
                pack->UpdateMsg(one.count, one.finish_time);
            else if ((pack = BargainPriceGiftInfo::NewBargainPriceGiftInfo(one.giftid, one.count, one.finish_time)))
                shops.mDicBPGift.push_back(pack);
            // The pack is still null if the factory couldn't make it, and then nobody is told of
            // it.
            if (pack) shops.actionBargainPriceGiftChange(one.giftid, bought, one.cardid);
        }
    }
    // The answer's content isn't used. Asking for the packs again lets OnBargains find the raised
    // count and report the purchase.
    void OnBargainCardBuy(const NFMsg::BargainGiftCardAck&) { shops.QueryBPGift(); }
    void OnGhostGiftBuy(const NFMsg::GhostGiftBuyAck&) { shops.QueryBPGift(); }

    // Both values go to the TeamManager; no action of the shops fires.
    void OnSevenGift(const NFMsg::SevenGiftAck& ack) {
        TeamManager::Instance->SetSevenGiftFlag(ack.seven_gift_flag);
        TeamManager::Instance->SetSevenGiftCount(ack.seven_gift_count);
    }

    // ---- what was given is shown though its window has been closed

    static void OnPackOpened(const std::vector<ItemInfoPtr>& items) {
        // The first item is read below, so an empty list has to leave here.
        if (items.empty()) return;
        // The first item's type decides for the whole list. Hero cards get the treasure window
        // while the purchase window is open; anything else, or cards that arrive after it was
        // closed, goes to the general prize display.
        if (items.front()->ItemType() == ItemSubType::PartnerCard && UIManager::Instance()->IsOpen<PurchaseWindow>())
            UIManager::Instance()->OpenWindowByParam<TreasureWindow>({items});
        else
            ShowPrize(Prizes{.items = {items.begin(), items.end()}});
    }

    // The manager owns this object through answers_, so the reference stays valid as long as the
    // object exists.
    ShopManager& shops;
    MsgListener messages_;
    engine::Subscriptions given_;
};

static const GameDataEntry<ShopManager> shopManagerEntry{"ShopManager"};

// Both are defined in this file because answers_ can be destroyed only where Answers is a complete
// type.
ShopManager::ShopManager() = default;
ShopManager::~ShopManager() {
    // Leaves Instance alone if another manager has taken the place meanwhile.
    if (Instance == this) Instance = nullptr;
}

// Instance is set before anything can call back into the shops. The TeamManager and its services
// must already exist.
void ShopManager::Init() {
    Instance = this;
    answers_ = std::make_unique<Answers>(*this);
    cardReward_ = TeamManager::Instance->services->actionCardReward.add(Door::OpenCardReward);
}

// Stops listening before it empties the lists, and fires no action, so open views aren't told.
// Instance stays set: the doors then see empty lists, not a missing manager. The refresh times
// aren't reset. Init() has to run again before answers are received.
void ShopManager::Clear() {
    answers_.reset();
    cardReward_.end();
    // The lists are of different GoodsOf types, but Clear() belongs to their common base, so base
    // pointers are enough. A new shop's list has to be added here.
    for (GoodsList* list : std::initializer_list<GoodsList*>{
             &mListGshopInfo, &mListArenaShopInfo, &mListPeakShopInfo, &mListSilentShopInfo, &mListRuneShopInfo,
             &mListPubContractInfo, &mListCardContractInfo, &mListPartnerContractInfo, &mListMarketItemInfo,
             &mListTicketShopInfo})
        list->Clear();
    mListShopPartner.clear();
    mDicBPGift.clear();
}

}  // namespace game
