#include "modes/silent/heaven/heaven_explore_windows.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/session.h"
#include "engine/base/clock.h"
#include "kit/currency/currency_window.h"
#include "model/hero/partner_info.h"
#include "modes/silent/silent_manager.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/silent_tower.wire.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

// False: the same button was pressed within the last second.
static bool takesExploreClick(double& nextTime) {
    constexpr float clickSendCD = 1;
    GameUtils::PlaySound("click");
    if (engine::clock().time() < nextTime) return false;
    nextTime = engine::clock().time() + clickSendCD;
    return true;
}

// ---- SilentHeavenExploreConfirmWindow

DEFINE_VIEW(SilentHeavenExploreConfirmWindow)

void SilentHeavenExploreConfirmWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Will); }

void SilentHeavenExploreConfirmWindow::OnOpenWindow() {
    labContent->setText(LanguageManager::GetLanguage(65234));
    labCancel->setText(LanguageManager::GetLanguage(65235));
    labOK->setText(LanguageManager::GetLanguage(65236));
}

void SilentHeavenExploreConfirmWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    if (point) UIManager::Instance()->OpenWindowByParam<SilentHeavenExploreWindow>({point, true});
    Close();
}

void SilentHeavenExploreConfirmWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- HeavenExplorePartnerUI

DEFINE_VIEW(HeavenExplorePartnerUI)

void HeavenExplorePartnerUI::OnShow(const PartnerPtr& hero) {
    mSprIcon->setSprite(hero->Icon());
    mSprRare->setSprite(hero->QualityIcon());
    mSprIconBK->setSprite(hero->UpQualityIcon());
    mTrFlag->setActive(InTeam && InTeam(hero));
    mLabDes->object().setActive(hero->EndlessJourneyPos() > 0);
}

void HeavenExplorePartnerUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (actionClickPartner) actionClickPartner(Data());
}

// ---- SilentHeavenExploreWindow

DEFINE_VIEW(SilentHeavenExploreWindow)

static constexpr float explorePageHidden = 900;

void SilentHeavenExploreWindow::OnInitWindow() {
    mScroll->WireCells<HeavenExplorePartnerUI>([this](HeavenExplorePartnerUI& cell) {
        cell.actionClickPartner = [this](const PartnerPtr& hero) { OnClickPartner(hero); };
        cell.InTeam = [this](const PartnerPtr& hero) { return isChosen(hero); };
    });
}

void SilentHeavenExploreWindow::OnSetWndParamList(const WndParam& param) {
    point = param.as<Param>().point;
    isOpenedByConfirm = param.as<Param>().isOpenedByConfirm;
    partners = SilentManager::GetHeavenExplorePartners(point ? point->ID() : 0);
    UpdateExploreState();
}

void SilentHeavenExploreWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Will); }

void SilentHeavenExploreWindow::OnRegisterEvent() {
    whileOpen += SilentManager::Instance->OnEndlessMoveEnd.add(
        [this](const NFMsg::MsgEndlessJourneyGird& moved) { OnExploreMoved(moved); });
}

void SilentHeavenExploreWindow::OnOpenWindow() {
    if (IsRecovery() && point && !point->Dispatched()) {
        partners.clear();
        for (const std::int64_t id : *chosen_)
            if (PartnerPtr hero = TeamManager::Instance->GetPartner(id); hero && hero->EndlessJourneyPos() == 0)
                partners.push_back(std::move(hero));
    }
    RefreshUI();
}

void SilentHeavenExploreWindow::keepChoice() {
    chosen_->clear();
    for (const PartnerPtr& hero : partners) chosen_->push_back(hero->id);
}

void SilentHeavenExploreWindow::OnCloseWindow() {
    PlaceX(trPageL, -explorePageHidden);
    PlaceX(trPageR, explorePageHidden);
}

void SilentHeavenExploreWindow::OnUpdate() {
    if (!Session::isUpdateFrame || !point || eState != ExploreState::exploring || !point->Dispatched()) return;
    if (ShowCountdown(labTimeOver, point->SecondsLeft(), LanguageManager::GetLanguage(410118))) return;
    UpdateExploreState();
    RefreshUI();
}

// States from 1 to 100 say nothing of an exploration.
void SilentHeavenExploreWindow::UpdateExploreState() {
    if (!point || point->state < 0)
        eState = ExploreState::finished;
    else if (point->state == HeavenState::untouched)
        eState = ExploreState::unexplored;
    else if (point->Dispatched())
        eState = point->SecondsLeft() > 0 ? ExploreState::exploring : ExploreState::exploreEnded;
}

void SilentHeavenExploreWindow::OnExploreMoved(const NFMsg::MsgEndlessJourneyGird& moved) {
    if (!point || moved.config != point->ID()) return;
    point->state = moved.state;
    UpdateExploreState();
    if (point->Done()) return UIManager::Instance()->CloseWindow(this, !isOpenedByConfirm);
    RefreshUI();
}

void SilentHeavenExploreWindow::RefreshUI() {
    trTest->setActive(isTest && eState == ExploreState::exploring);
    if (!point) return;
    SlideX(trPageL, 63);
    RefreshLeftPage();
    SlideX(trPageR, point->Dispatched() ? explorePageHidden : 0);
    if (!point->Dispatched()) RefreshAllPartners();
}

void SilentHeavenExploreWindow::RefreshLeftPage() {
    using LanguageManager::GetLanguage;
    constexpr int gather = 65237, investigate = 65241, gatheringTime = 65238, investigationTime = 65242;
    constexpr int autoSelect = 410116, timeLeft = 410118;
    const bool untouched = point->state == HeavenState::untouched;
    acrUI->SetUI(point->data->needCareer);
    labTimeOver->object().setActive(untouched || (point->Dispatched() && !point->ExploreEnded()));
    if (!ShowCountdown(labTimeOver, point->SecondsLeft(), GetLanguage(timeLeft)))
        labTimeOver->setText(GameUtils::Fact(GetLanguage(point->IsItem() ? gatheringTime : investigationTime),
                                             GameUtils::GetShopTime(point->data->sendTime)));
    labReward->setText(point->RewardCaption());
    trStartBtn->setActive(!point->Dispatched());
    labStartBtn->setText(GetLanguage(point->IsItem() ? gather : investigate));
    labBtnLB->setText(untouched ? GetLanguage(autoSelect) : point->Dispatched() ? point->FinishCaption() : "");
    ShowExplorers(mExploreSelectUIList, partners, *point);
    GameUtils::RefreshFinalItemUI(*this, grid, HeavenRewardItems(point->data->reward), rewardUIs, 1);
}

// ---- choosing the heroes

void SilentHeavenExploreWindow::RefreshAllPartners() {
    std::vector<PartnerPtr> heroes = TeamManager::Instance->GetPartnerList(
        [this](const PartnerInfo& hero) { return hero.Career() == point->data->needCareer; });
    std::ranges::stable_sort(heroes, {}, [](const PartnerPtr& hero) {
        return std::tuple(hero->ExploreCount() >= hero->ExploreHP(), hero->EndlessJourneyPos() > 0, -hero->Quality(),
                          hero->ConfigID());
    });
    mScroll->ShowList(heroes);
}

void SilentHeavenExploreWindow::OnClickPartner(const PartnerPtr& hero) {
    constexpr int awayAlready = 3089, otherCareer = 3087;
    constexpr std::size_t mostByTaps = 8;
    if (!point || IsUnderWay<NFMsg::EndlessJourneyMoveReq>()) return;  // those who were sent stay in their places
    if (std::erase(partners, hero) == 0) {
        if (hero->EndlessJourneyPos() > 0) return GameNotice::ShowNotcie(awayAlready);
        if (hero->Career() != point->data->needCareer) return GameNotice::ShowNotcie(otherCareer);
        if (missing() > 0 && partners.size() < mostByTaps) partners.push_back(hero);
    }
    keepChoice();
    RefreshAllPartners();
    ShowExplorers(mExploreSelectUIList, partners, *point);
}

void SilentHeavenExploreWindow::SelectQuickly() {
    for (const PartnerPtr& hero : TeamManager::Instance->GetPartnerList())
        if (missing() > 0 && hero->EndlessJourneyPos() == 0 && hero->Career() == point->data->needCareer &&
            !isChosen(hero))
            partners.push_back(hero);
    keepChoice();
    RefreshUI();
}

// ---- the buttons

void SilentHeavenExploreWindow::EndExploration() const {
    if (eState == ExploreState::exploreEnded) SilentManager::EndHeavenExploration(point->ID(), {}, false);
    if (eState == ExploreState::exploring && missing() == 0)
        SilentManager::EndHeavenExploration(point->ID(), partners, true);
}

void SilentHeavenExploreWindow::OnClickSend() {
    constexpr int fillAllPlaces = 3360;
    if (!takesExploreClick(nextClickTime)) return;
    if (eState != ExploreState::unexplored) return EndExploration();
    if (missing() != 0) return GameNotice::ShowNotcie(fillAllPlaces);
    SilentManager::ReqSendEndlessJourney(point->ID(), partners);
}

void SilentHeavenExploreWindow::OnClickBtnLB() {
    if (!takesExploreClick(nextClickBtnLBTime)) return;
    if (eState != ExploreState::unexplored) return EndExploration();
    SelectQuickly();
}

void SilentHeavenExploreWindow::OnClickTest() {
    GameUtils::PlaySound("click");
    if (eState == ExploreState::exploring) SilentManager::EndHeavenExploration(point->ID(), {}, false);
}

void SilentHeavenExploreWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, !isOpenedByConfirm);
}

}  // namespace game
