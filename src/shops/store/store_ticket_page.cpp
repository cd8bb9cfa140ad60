#include "shops/store/store_ticket_page.h"

#include "content/language_manager.h"
#include "doors/dragons.h"
#include "doors/shops.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "player/team_manager.h"
#include "schema/tables/city_rows.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "shops/shop_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TicketShopUI)
DEFINE_VIEW(StoreTicketPage)

// ---- an offer

void TicketShopUI::OnShow(const GoodsPtr& goods) {
    GoodsCell::OnShow(goods);
    mLabCount->object().setActive(goods->LeftCount() >= 0);
    mLabCount->setText(engine::join(LanguageManager::GetLanguage(410332), goods->LeftCount()));
}

void TicketShopUI::RefreshSelect() { mSprBK->setSprite(IsSelected() ? "cz-lqzxd2" : "cz-lqzxd1"); }

// ---- the page

// Each kind once, the best first.
static std::vector<ItemPtr> dragonRewards() {
    std::vector<ItemPtr> items;
    for (const int id : WorldBossParamData::Instance.OpenRewardList)
        if (const RewardPtr reward = RewardInfo::NewRewardInfo(id))
            for (const ItemInfoPtr& item : reward->GetAwardItems())
                if (std::ranges::count(items, item->ConfigId(), &IItemInfo::ConfigId) == 0)
                    items.push_back(ItemInfo::NewItemInfo(item->ConfigId(), 0));
    std::ranges::sort(items, {},
                      [](const ItemPtr& item) { return std::pair(-int(item->Quality()), item->ConfigId()); });
    return items;
}

const TicketShopInfo* StoreTicketPage::Chosen() const {
    return static_cast<const TicketShopInfo*>(view_.Chosen().get());
}

void StoreTicketPage::OnInitPage() {
    view_.Bind({mScroll, nullptr, labName, labDes, mLabType, {mSprIcon, mSprIconFrame, mSprRare}},
               [this](const GoodsPtr& offer) {
                   if (offer == view_.Chosen()) return;
                   view_.Choose(offer);
                   mChooser->Show(offer);
                   ShowDetails();
               });
}

void StoreTicketPage::OnRegisterEvent() {
    whileOpen += ShopManager::Instance->actionTicketShopUpdate.add([this](const TicketPtr&) { ShowOffers(false); });
    whileOpen += Door::OnSinDragonUpdate([this] { ShowDragons(); });
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::ticket) mChooser->Clamp();
        if (name == AttributeName::week_lottery_count) ShowTurntableDot();
    });
}

void StoreTicketPage::OnOpenPage() {
    ShopManager::Instance->QueryTicket();
    ShowOffers(!IsRecovery());
    ShowTurntableDot();
}

void StoreTicketPage::ShowOffers(bool fromStart) {
    const std::vector<TicketPtr> offers = ShopManager::Instance->GetTicketShopList();
    view_.ShowList({offers.begin(), offers.end()}, fromStart);
    if (view_.Undecided() && !offers.empty() && !fromStart) view_.Choose(offers.front());
    ShowDetails();
}

void StoreTicketPage::ShowDetails() {
    const TicketShopInfo* offer = Chosen();
    mTrRight->setActive(offer != nullptr);
    mChooser->Follow(view_.Chosen());
    if (!offer) return;
    mChooser->object().setActive(!offer->IsBoss());
    mTrBoss->setActive(offer->IsBoss());
    mLabLimit->object().setActive(!offer->IsBoss() && offer->IsLimit());
    mLabLimit->setText(LanguageManager::GetLanguage(offer->LimitType() == 0 ? 410728 : 410729));
    mLabBuy->setText(LanguageManager::GetLanguage(offer->IsBoss() ? 420002 : 1));
    if (offer->IsBoss()) ShowSummon();
    ShowDragons();
}

void StoreTicketPage::ShowSummon() {
    mLabBossPrice->setText(Chosen()->Price());
    GameUtils::RefreshFinalItemUI(*this, mGridBoss, dragonRewards(), mListFinalItemUI, 1);
}

void StoreTicketPage::ShowDragons() {
    const bool alive = Door::DragonAliveCount() > 0;
    mLabBossState->setText(LanguageManager::GetLanguage(alive ? 410682 : 410683));
    GameUtils::setGrey(mTrBuyBtn,
                       Chosen() && Chosen()->IsBoss() && (alive || GameTime::CurrentTime() < Door::DragonOpenTime()));
}

void StoreTicketPage::ShowTurntableDot() {
    mTrTurntableDot->setActive(TeamManager::Instance->LotteryCount() < GameParamData::Instance.ticketWheelHalfCount);
}

void StoreTicketPage::OnClickBuy() {
    const TicketShopInfo* offer = Chosen();
    if (!offer) return;
    if (offer->IsBoss() && !offer->SoldOut()) return Summon(*offer);
    if (!CanBuy(*offer)) return GameUtils::PlaySound("click");
    GameUtils::PlaySound("ui_buy");
    ShopManager::Instance->BuyTicket(offer->ConfigID(), mChooser->Count());
    mChooser->Spend();
    if (offer->ItemType() == ItemSubType::InstantGift) GameNotice::HoldToastsForAnswer();
}

void StoreTicketPage::Summon(const TicketShopInfo& offer) {
    constexpr int notYet = 1069, oneIsAlive = 3288;
    const bool early = GameTime::CurrentTime() < Door::DragonOpenTime();
    if (early || Door::DragonAliveCount() > 0) {
        GameUtils::PlaySound("click");
        GameNotice::ShowNotcie(early ? notYet : oneIsAlive);
    } else if (CanBuy(offer)) {
        GameUtils::PlaySound("ui_buy");
        Door::OpenSinDragon();
    }
}

void StoreTicketPage::OnClickTurntable() {
    GameUtils::PlaySound("click");
    Door::OpenTurntable();
}

}  // namespace game
