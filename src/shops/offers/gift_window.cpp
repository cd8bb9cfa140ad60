#include "shops/offers/gift_window.h"

#include "content/language_manager.h"
#include "core/text_format.h"
#include "model/item/item_info.h"
#include "player/player_gifts.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "shops/offers/first_purchase_page.h"
#include "shops/shop_manager.h"
#include "ui/items/icon_grid.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(GiftBtnUI)
DEFINE_VIEW(GiftWindow)

// ---- a button

void GiftBtnUI::SetBtnType(GiftOffer offer) {
    constexpr int names[] = {65032, 410189, 410522, 410391, 410618, 410714, 410648};  // by page
    offer_ = offer;
    object().setName(engine::join(pageNames<GiftPageType>[std::size_t(offer.page)],
                                  offer.kind == BPGiftType::all ? "" : std::to_string(int(offer.kind))));
    mLabName->setText(LanguageManager::GetLanguage(names[int(offer.page)]));
    mLabTime->setText("");
    refresh_time = offer.page == GiftPageType::WeekGift ? PlayerGifts::GetWeekGiftTime() : 0;
    if (offer.page == GiftPageType::BargainPrice) {
        const BPGiftPtr first = ShopManager::Instance->GetBPGiftList(offer.kind, true).at(0);
        if (offer.kind != BPGiftType::activity) mLabName->setText(first->Name());
        refresh_time = first->FinishTime();
    }
    onUpdate();
}

void GiftBtnUI::RefreshSelect(GiftOffer selected) {
    const TeamManager& team = *TeamManager::Instance;
    ShowSelected(selected == offer_);
    mTrDot->setActive((offer_.page == GiftPageType::FirstPurchase && FirstPurchaseState() == FirstPurchase::Waits) ||
                      (offer_.page == GiftPageType::RechangeGift && team.gifts->CanReceiveRechargeGift()));
}

void GiftBtnUI::onUpdate() {
    constexpr int closed = 410177, daysLeft = 284;
    if (refresh_time < 1) return;
    bool ended = false;
    const std::int64_t left = countdown_.SecondsTo(refresh_time, [&ended] { ended = true; });
    mLabTime->setText(left < 1 ? LanguageManager::GetLanguage(closed)
                      : left < GameTime::daySecond
                          ? Utils::GetNormalCDString(int(left))
                          : LanguageManager::GetLanguage(daysLeft, left / GameTime::daySecond));
    if (ended) actionEnded();  // the button may then be another offer's
}

// ---- the window

std::vector<GiftOffer> GiftWindow::OpenOffers() {
    const TeamManager& team = *TeamManager::Instance;
    std::vector<GiftOffer> offers;
    for (const BPGiftType kind : {BPGiftType::activity, BPGiftType::day, BPGiftType::week})
        if (!ShopManager::Instance->GetBPGiftList(kind, false).empty())
            offers.push_back({GiftPageType::BargainPrice, kind});
    if (team.gifts->CanBuyWeekGift()) offers.push_back({GiftPageType::WeekGift});
    if (team.CanbuyNewbieGift()) offers.push_back({GiftPageType::NewbieGift});
    if (!team.HasTeamFlag(TeamFlag::buyPartner)) offers.push_back({GiftPageType::PartnerGift});
    if (!team.gifts->BuyAllLevelGift()) offers.push_back({GiftPageType::LevelGift});
    if (FirstPurchaseState() != FirstPurchase::Claimed)
        offers.push_back({GiftPageType::FirstPurchase});
    else if (!team.gifts->BuyAllRechargeGift())
        offers.push_back({GiftPageType::RechangeGift});
    return offers;
}

void GiftWindow::OnSetWndParamList(const WndParam& param) {
    mNowPage = int(param.as<Param>().page);
    mBPGiftType = param.as<Param>().kind;
}

WndParam GiftWindow::GetPageParams() {
    return GiftPage::Param{[this] { RefreshUI(); }, mBPGiftType};
}

void GiftWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::recharge_reward_flag || name == AttributeName::recharge_money)
            for (const auto& button : mListGiftBtnUI) button->RefreshSelect(Selected());
    });
    whileOpen += ShopManager::Instance->actionBargainPriceGiftChange.add(
        [this](int id, bool bought, int card) { OnBargainChange(id, bought, card); });
}

void GiftWindow::RefreshUI() {
    const std::vector<GiftOffer> offers = OpenOffers();
    GameUtils::RefreshCells<GiftBtnUI>(
        *this, mGrid, offers.size(), mListGiftBtnUI, 1, [&](GiftBtnUI& button, std::size_t i) {
            button.SetBtnType(offers[i]);
            button.RefreshSelect(Selected());
            button.actionEnded = [this, offer = offers[i]] { offer == Selected() ? Show(offer) : RefreshUI(); };
            button.actionClickBtn = [this, offer = offers[i]] {
                GameUtils::PlaySound("page");
                if (offer != Selected()) Show(offer);
            };
        });
    if (offers.empty())
        Close();
    else if (std::ranges::count(offers, Selected()) == 0)
        Show(offers.front());
}

void GiftWindow::Show(GiftOffer offer) {
    if (mNowMyPage) mNowMyPage->ClosePage();  // one page shows the packs of several tabs
    OnSetWndParamList(offer);
    RefreshPage();
}

void GiftWindow::OnBargainChange(int id, bool bought, int card) {
    if (GetCurrPage() != GiftPageType::BargainPrice) return;
    if (const BPGiftPtr pack = bought ? ShopManager::Instance->GetBPGiftInfo(id) : nullptr) {
        GameUtils::PlaySound("growsuccess");
        if (pack->GiftType() == BPGiftType::day) {
            Prizes prizes{.rewards = {pack->RewardID()}};
            if (const ItemPtr item = card > 0 ? ItemInfo::NewItemInfo(card, 1) : nullptr) prizes.items.push_back(item);
            ShowPrize(std::move(prizes));
        }
    }
    RefreshUI();
}

void GiftWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
