#include "shops/offers/week_gift_page.h"

#include "content/attribute_texts.h"
#include "kit/currency/currency_tip_window.h"
#include "player/player_gifts.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/shop_rows.wire.h"
#include "shops/shop_manager.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(NewbieGiftPage)
DEFINE_VIEW(WeekGiftPage)

static const GiftParamData* newbiePack() { return expectedRow<GiftParamData>(1); }
static const GiftParamData* weekendPack() { return expectedRow<GiftParamData>(2); }

void FixedPackPage::ShowPack(const GiftParamData* pack) {
    if (!pack) return;
    mReward->Show(pack->reward);
    mLabPrice->setText(pack->price);
    mTrDiscount->setActive(pack->discount != 0 && pack->discount != 100);
    if (pack->discount != 0) mLabDiscount->setText(engine::join(10000 / pack->discount, "%"));
}

// ---- the newcomer's pack

void NewbieGiftPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name != AttributeName::newbie_gift_flag || TeamManager::Instance->CanbuyNewbieGift()) return;
        if (const GiftParamData* pack = newbiePack()) ShowPrize(Prizes{.rewards = {pack->reward}});
        OfferIsGone();
    });
}

void NewbieGiftPage::OnOpenPage() { ShowPack(newbiePack()); }

void NewbieGiftPage::OnClickBuy() {
    constexpr int boughtAlready = 3016;
    const GiftParamData* pack = newbiePack();
    if (!pack) return;
    const bool canPay = TeamManager::Instance->Money() >= pack->price,
               onOffer = TeamManager::Instance->CanbuyNewbieGift();
    GameUtils::PlaySound(canPay && onOffer ? "ui_buy" : "click");
    if (!canPay) return GameUtils::OnCurrencyNotEnough(AttributeName::money);
    if (!onOffer) return GameNotice::ShowNotcie(boughtAlready);
    ShopManager::Instance->SendNewbieGift(pack->id);
    GameNotice::HoldToastsForAnswer();
}

// ---- the weekend

void WeekGiftPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::flag) OnFlagsChange();
    });
}

void WeekGiftPage::OnOpenPage() {
    useWill = false;
    RefreshUI();
}

void WeekGiftPage::RefreshUI() {
    mLabWill->setText(GameParamData::Instance.freeWill);
    ShowPack(weekendPack());
    GameUtils::setGrey(mTrFree, TeamManager::Instance->HasTeamFlag(TeamFlag::weekFreeGift));
    GameUtils::setGrey(mTrBuy, TeamManager::Instance->HasTeamFlag(TeamFlag::weekMoneyGift));
}

void WeekGiftPage::OnFlagsChange() {
    constexpr AttributeName will = AttributeName::will;
    RefreshUI();
    if (std::exchange(useWill, false) && !GameNotice::StopNotice())
        GameNotice::ShowAchieve({GameUtils::GetAttributeIcon(will), GameUtils::GetAttributeName(will),
                                 GameParamData::Instance.freeWill, GameUtils::GetAttributeQuality(will),
                                 ItemSubType::Reward});
    if (!TeamManager::Instance->gifts->CanBuyWeekGift()) OfferIsGone();
}

void WeekGiftPage::OnClickFree() {
    constexpr int takenAlready = 3097;
    GameUtils::PlaySound("click");
    if (TeamManager::Instance->HasTeamFlag(TeamFlag::weekFreeGift)) return GameNotice::ShowNotcie(takenAlready);
    useWill = true;
    TeamManager::Instance->gifts->WeekGift(true);
}

void WeekGiftPage::OnClickBuy() {
    constexpr int boughtAlready = 3190;
    GameUtils::PlaySound("click");
    const TeamManager& team = *TeamManager::Instance;
    const GiftParamData* pack = weekendPack();
    if (!pack) return;
    if (team.HasTeamFlag(TeamFlag::weekMoneyGift)) return GameNotice::ShowNotcie(boughtAlready);
    if (team.Money() < pack->price) return GameUtils::OnCurrencyNotEnough(AttributeName::money);
    team.gifts->WeekGift(false);
}

void WeekGiftPage::OnClickWill() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<CurrencyTipWindow>(AttributeName::will);
}

}  // namespace game
