#include "modes/fungame/draft/fungame_pub_window.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "core/new_day.h"
#include "core/quality.h"
#include "kit/currency/currency_window.h"
#include "kit/heroes/hero_badges.h"
#include "kit/lineups/races_window.h"
#include "model/hero/partner_info.h"
#include "modes/fungame/draft/fungame_partner_windows.h"
#include "modes/fungame/fungame_manager.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FunGameShopUI)
DEFINE_VIEW(FunGamePubWindow)
DEFINE_VIEW(FunGamePubTipWindow)

// ---- an offered hero

void FunGameShopUI::onCreated() {
    WireRaceBadges(
        mSprTypes, [this] { return partner; }, RacesWindow::countOfTheRun);
}

void FunGameShopUI::SetPartner(int config) {
    if (!partner || partner->ConfigID() != config) partner = config == 0 ? nullptr : NewFunGameHero(config);
    root->setActive(bool(partner));
    if (!partner) return;
    GameUtils::ShowCareerRaces(mSprTypes, {}, *partner);
    mLabName->setText(partner->Name());
    mLabName->setColor(GameUtils::GetQualityColor(QualityType(partner->Quality())));
}

void FunGameShopUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (partner) UIManager::Instance()->OpenWindowByParam<FunGamePartnerTip>(partner);
}

void FunGameShopUI::OnClickBuy() {
    constexpr int oneOfEachOffer = 3321, alreadyRecruited = 3324;
    GameUtils::PlaySound("click");
    FunGameManager& arena = *FunGameManager::Instance;
    if (!partner) return;
    if (arena.HasRecruitedFromOffer()) return GameNotice::ShowNotcie(oneOfEachOffer);
    if (arena.GetPartner(partner->ConfigID())) return GameNotice::ShowNotcie(alreadyRecruited);
    arena.PartnerShopBuy(partner->ConfigID());
}

// ---- the window

void FunGamePubWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::OnlyMoney); }

void FunGamePubWindow::OnRegisterEvent() {
    whileOpen += FunGameManager::Instance->actionShopUpdate.add([this](int recruited) { OnShopUpdate(recruited); });
}

void FunGamePubWindow::OnOpenWindow() {
    OnShopUpdate(0);
    FunGameManager::Instance->PartnerShopQuery();
}

void FunGamePubWindow::OnShopUpdate(int recruited) {
    constexpr int refreshText = 86, freeText = 70;
    const FunGameManager& arena = *FunGameManager::Instance;
    const FunCompetitionParamData& terms = FunCompetitionParamData::Instance;
    for (std::size_t i = 0; i < mShopPartnerList.size(); ++i)
        mShopPartnerList[i]->SetPartner(i < arena.mListShop.size() ? arena.mListShop[i] : 0);
    mSprRefresh->setGrey(!arena.HasRecruitedFromOffer());
    mLabFreeCount->object().setActive(arena.ShopCount >= 1);
    mLabFreeCount->setText(LanguageManager::GetLanguage(freeText, arena.ShopCount, terms.pubFreeCount));
    mLabMoneyCost->object().setActive(arena.ShopCount < 1);
    mLabMoneyCost->setText(PubRefreshPrice(arena.ShopMoneyCount));
    mLabMoneyCount->setText(engine::join(LanguageManager::GetLanguage(refreshText), "\n",
                                         std::max(0, arena.ShopMoneyCount), "/", terms.pubBuyCount));

    const PartnerPtr hero = recruited >= 1 ? arena.GetPartner(recruited) : nullptr;
    if (!hero) return;
    GameUtils::PlaySound("growsuccess");
    UIManager::Instance()->OpenWindowByParam<FunGamePartnerTip>(hero);
}

void FunGamePubWindow::OnClickRefresh() {
    constexpr int noRefreshLeft = 3019;
    GameUtils::PlaySound("click");
    FunGameManager& arena = *FunGameManager::Instance;
    if (!arena.HasRecruitedFromOffer()) return;
    if (arena.ShopCount < 1) {
        if (arena.ShopMoneyCount < 1) return GameNotice::ShowNotcie(noRefreshLeft);
        if (TeamManager::Instance->Money() < PubRefreshPrice(arena.ShopMoneyCount))
            return GameUtils::OnCurrencyNotEnough(AttributeName::money);
    }
    arena.PartnerShopRefresh();
}

void FunGamePubWindow::OnClickTip() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<FunGamePubTipWindow>();
}

void FunGamePubWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->ChangeStage(StageType::FunGameStage);
}

// ---- the chances

static void showPubRates(GameUtils::Labels labels, const std::vector<int>& rates) {
    for (std::size_t i = 0; i < labels.size(); ++i)
        labels[i]->setText(i < rates.size() ? engine::join(rates[i], "%") : "");
}

void FunGamePubTipWindow::OnRegisterEvent() {
    RegisterEvent(newServerDay, [this] { OnOpenWindow(); });
}

void FunGamePubTipWindow::OnOpenWindow() {
    std::vector<std::vector<int>> days;
    for (const FunCompetitionData& day : LoaderManager::Instance->GetAllConfigData<FunCompetitionData>())
        days.push_back(day.pubRateList);
    if (days.empty()) days.emplace_back();
    const auto today =
        std::size_t(std::clamp<std::int64_t>(FunGameManager::Instance->StartDay(), 0, std::ssize(days) - 1));
    const bool goesOn = today + 1 < days.size();
    PlaceX(mTrToday, goesOn ? -10 : 44);
    mTrTomorrow->setActive(goesOn);
    showPubRates(mListToday, days[today]);
    if (goesOn) showPubRates(mListTomorrow, days[today + 1]);
}

void FunGamePubTipWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
