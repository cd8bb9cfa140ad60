#include "shops/offers/first_purchase_page.h"

#include "content/language_manager.h"
#include "doors/hero.h"
#include "kit/heroes/hero_widgets.h"
#include "kit/lineups/races_window.h"
#include "model/hero/partner_info.h"
#include "model/item/reward_info.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/gifts.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FirstPurchasePage)
DEFINE_VIEW(PartnerGiftPage)

FirstPurchase FirstPurchaseState() { return FirstPurchase(TeamManager::Instance->FirstRechargeFlag()); }

// ---- the hero

void HeroOfferPage::ShowPartner(int config) {
    mPartner = PartnerInfo::NewConfigPartner(config, 1);
    if (!mPartner) return;
    mLabName->setText(mPartner->Name());
    mSprIcon->setSprite(mPartner->Icon());
    mSprRare->setSprite(mPartner->QualityIcon());
    GameUtils::ShowCareerRaces(mGoRaces, mLabRaces, *mPartner);
}

void HeroOfferPage::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (mPartner) Door::OpenPartner(mPartner);
}

void HeroOfferPage::OnPressRace(Node& icon, bool pressed) {
    if (!pressed) return RacesWindow::Release();
    const std::vector<int> lineups = mPartner ? mPartner->GetCareerRaces(true) : std::vector<int>();
    for (std::size_t i = 0; i < std::min(lineups.size(), mGoRaces.size()); ++i)
        if (&mGoRaces[i]->object() == &icon) RacesWindow::Press(true, lineups[i]);
}

// ---- the first purchase

void FirstPurchasePage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name != AttributeName::first_rechage_flag) return;
        ShowState();
        if (FirstPurchaseState() == FirstPurchase::Claimed) OfferIsGone();
    });
}

void FirstPurchasePage::OnOpenPage() {
    ShowPartner(GameParamData::Instance.firstPartner);
    ShowState();
    const RewardPtr reward = RewardInfo::NewRewardInfo(GameParamData::Instance.firstReward);
    std::vector<IconPtr> items = reward ? reward->GetAwardItemList() : std::vector<IconPtr>();
    items.resize(mRewardList.size());
    for (std::size_t i = 0; i < items.size(); ++i)
        mRewardList[i]->SetFinalItemUI(items[i], items[i] ? items[i]->Count() : 0);
}

void FirstPurchasePage::ShowState() {
    const FirstPurchase state = FirstPurchaseState();
    mLabPurchase->setText(LanguageManager::GetLanguage(state == FirstPurchase::Waits     ? 126
                                                       : state == FirstPurchase::Claimed ? 286
                                                                                         : 285));
    GameUtils::setGrey(mTrPurchase, state != FirstPurchase::Waits);
}

void FirstPurchasePage::OnClickBuy() {
    GameUtils::PlaySound("click");
    if (FirstPurchaseState() == FirstPurchase::Waits) Send(NFMsg::FirstPurchaseReq{});
}

// ---- the hero packs

void PartnerGiftPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::flag && TeamManager::Instance->HasTeamFlag(TeamFlag::buyPartner)) OfferIsGone();
    });
}

void PartnerGiftPage::OnOpenPage() { ShowPartner(GameParamData::Instance.giftPartner); }

}  // namespace game
