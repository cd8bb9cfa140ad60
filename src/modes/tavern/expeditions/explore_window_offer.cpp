// The page of one offer: putting its team together and sending it; then its countdown, the recall and the early end.
#include "content/hero_lookups.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "engine/base/clock.h"
#include "model/hero/partner_info.h"
#include "modes/tavern/expeditions/explore_window.h"
#include "player/explore_rules.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

namespace {

constexpr int textBack = 27, textMoney = 101, textSend = 410115, textAutoSelect = 410116, textRecall = 410117,
              textTimeLeft = 410118;
constexpr int noticeFavoured = 3083, noticeEmptyTeam = 3084, noticeRisk = 3085, noticeRecall = 3086, noticeTired = 3087,
              noticeBusy = 3089, noticeFinishNow = 3096;

ExploreState& expeditions() { return *TeamManager::Instance->explore; }

void showChance(engine::ui::Label& label, int percent) {
    label.setText(engine::join(percent, "%"));
    label.setColor(engine::rgb(percent >= ExploreRules::certain ? 0xefe08f : 0xed4343));
}

std::string chanceInQuestion(int percent) { return engine::join("[0d7c6e]", percent, "%[-]"); }

}  // namespace

void ExploreWindow::wireOfferPage() {
    for (const auto& place : mExploreSelectUIList)
        place->actionClickExploreInfo = [this](int index, const PartnerPtr& hero) { OnClickSelect(index, hero); };
    mScroll->WireCells<ExplorePartnerUI>([this](ExplorePartnerUI& cell) {
        cell.actionClickPartner = [this](PartnerPtr hero) { OnClickPartner(hero); };
        cell.InTeam = [this](const PartnerPtr& hero) { return std::ranges::count(partners, hero) > 0; };
        cell.IsCareerRace = [this](const PartnerPtr& hero) {
            return mExploreInfo && hero->IsCareerRaces(mExploreInfo->career);
        };
    });
}

// ---- opening and closing

void ExploreWindow::ShowTip(const ExplorePtr& offer) {
    forgetOffer();
    mExploreInfo = offer;
    partners = offer->GetExplorePartners();
    const bool running = bInCD = !partners.empty();
    GameUtils::RefreshFinalItemUI(*this, mGridReward, RewardsOf(*offer), finalItemList, 1);
    mLabBtn1->setText(LanguageManager::GetLanguage(running ? textBack : textSend));
    mLabBtn2->setText(LanguageManager::GetLanguage(running ? textRecall : textAutoSelect));
    mLabTime->object().setActive(running);
    mTrFinishBtn->setActive(running);
    mSprCareer->object().setActive(!running);
    if (!running) {
        mSprCareer->setSprite(GameUtils::GetCareerRaceIcon(offer->career));
        mScroll->ShowList(ExploreRules::Candidates(*offer));
    }
    RefreshSelectedPartner();
    RefreshRate();
    UpdateTime();
    mTrPage->setActive(false);
    SlideX(mTrLeftPage, running ? alone : 0);
    SlideX(mTrRightPage, running ? pageAway : 0);
}

void ExploreWindow::showDraft(const Draft& draft) {
    const auto& offers = expeditions().GetExploreDic();
    const auto found = offers.find(draft.slot);
    if (found == offers.end() || found->second->ConfigId() != draft.offer) return;
    const ExplorePtr offer = found->second;
    if (offer->Ongoing() && offer->IsFinish()) return;
    ShowTip(offer);
    if (offer->Ongoing()) return;
    for (const std::int64_t id : draft.heroes)
        if (PartnerPtr hero = TeamManager::Instance->GetPartner(id)) partners.push_back(std::move(hero));
    goOnChoosing(offer);
}

void ExploreWindow::goOnChoosing(const ExplorePtr& offer) {
    mExploreInfo = offer;
    std::erase_if(partners, [](const PartnerPtr& hero) { return ExploreRules::IsBusy(*hero); });
    RefreshSelectedPartner();
    RefreshRate();
}

void ExploreWindow::closeOfferPage() {
    forgetOffer();
    SlideX(mTrLeftPage, -pageAway, [this] { mTrPage->setActive(true); });
    SlideX(mTrRightPage, pageAway);
}

void ExploreWindow::forgetOffer() {
    mExploreInfo = nullptr;
    draft_.BeginAnew();
    partners.clear();
    waitPartners.clear();
    bInCD = false;
}

void ExploreWindow::UpdateCloseTip() {
    if (!mExploreInfo || !mExploreInfo->IsFinish() || !mExploreInfo->Ongoing()) return;
    closeOfferPage();
    showSlots();
}

void ExploreWindow::askAboutOffer(int notice, const std::vector<std::string>& args, std::function<void()> act) {
    const auto answer = [self = Handle<ExploreWindow>(this), offer = mExploreInfo, act = std::move(act)] {
        const ExplorePtr now = self ? self->mExploreInfo : nullptr;
        if (now && now->index == offer->index && now->ConfigId() == offer->ConfigId()) act();
    };
    GameNotice::ShowConfrimWindow(notice, answer, {}, args);
}

// ---- the team

void ExploreWindow::RefreshSelectedPartner() {
    for (std::size_t i = 0; i < mExploreSelectUIList.size(); ++i)
        mExploreSelectUIList[i]->SetPartner(int(i) + 1, i < partners.size() ? partners[i] : nullptr);
}

// With the marks in the list of heroes.
void ExploreWindow::RefreshRate() {
    draft_ = {mExploreInfo->index, mExploreInfo->ConfigId()};
    for (const PartnerPtr& hero : partners) draft_->heroes.push_back(hero->id);
    const ExploreRules::Chances chances = ExploreRules::ChancesOf(*mExploreInfo, partners);
    showChance(*mLabSuccessRate, chances.success);
    showChance(*mLabDoubleRate, chances.doubled);
    const float first = mLabSuccessRateDes->printedSize().x, second = mLabDoubleRateDes->printedSize().x;
    PlaceX(&mLabSuccessRate->object(), first + 86);
    PlaceX(&mLabDoubleRateDes->object(), first + 152);
    PlaceX(&mLabDoubleRate->object(), first + second + 158);
    mScroll->RefreshCurrent(true);
}

void ExploreWindow::OnClickPartner(const PartnerPtr& hero) {
    waitPartners.clear();
    if (!mExploreInfo || mExploreInfo->Ongoing()) return;  // the list is sliding away
    if (!std::erase(partners, hero)) {
        if (ExploreRules::IsBusy(*hero)) return GameNotice::ShowNotcie(noticeBusy);
        if (ExploreRules::IsTired(*hero)) return GameNotice::ShowNotcie(noticeTired);
        if (partners.size() < ExploreRules::teamSize) partners.push_back(hero);
    }
    RefreshSelectedPartner();
    RefreshRate();
}

void ExploreWindow::OnClickSelect(int index, const PartnerPtr& hero) {
    waitPartners.clear();
    if (!hero || !mExploreInfo || mExploreInfo->Ongoing()) return;
    std::erase(partners, hero);
    mExploreSelectUIList[std::size_t(index - 1)]->SetPartner(index, nullptr);  // the others stay under the finger
    RefreshRate();
}

void ExploreWindow::UpdateAddPartner() {
    constexpr float apart = 0.08f;  // seconds
    if (waitPartners.empty()) return;
    waitTime += engine::clock().deltaTime();
    if (waitTime < apart) return;
    waitTime = 0;
    partners.push_back(waitPartners.front());
    waitPartners.erase(waitPartners.begin());
    RefreshSelectedPartner();
    RefreshRate();
}

// ---- the buttons

void ExploreWindow::OnClickSend() {
    GameUtils::PlaySound("click");
    waitPartners.clear();
    if (!mExploreInfo) return;
    if (mExploreInfo->Ongoing()) return closeOfferPage();
    if (partners.empty()) return GameNotice::ShowNotcie(noticeEmptyTeam);
    const auto send = [this] { expeditions().ExploreSend(mExploreInfo->index, partners); };
    const ExploreRules::Chances chances = ExploreRules::ChancesOf(*mExploreInfo, partners);
    if (chances.Certain()) return send();
    askAboutOffer(noticeRisk, {chanceInQuestion(chances.success), chanceInQuestion(chances.doubled)}, send);
}

void ExploreWindow::OnClickOneKey() {
    GameUtils::PlaySound("click");
    if (!mExploreInfo) return;
    if (mExploreInfo->Ongoing())
        return askAboutOffer(noticeRecall, {}, [this] {
            expeditions().ExploreCancel(mExploreInfo->index);
            closeOfferPage();
        });
    waitPartners = ExploreRules::PickHeroes(*mExploreInfo, partners);
    waitTime = 0;
}

void ExploreWindow::OnClickCareer() {
    GameUtils::PlaySound("click");
    if (mExploreInfo) GameNotice::ShowNotcie(noticeFavoured, GameUtils::GetCareerRaceName(mExploreInfo->career));
}

// ---- the countdown

void ExploreWindow::UpdateTime() {
    if (!bInCD) return;
    const std::int64_t left = mExploreInfo->SecondsLeft();
    bInCD = left > 0;
    mLabTime->object().setActive(bInCD);
    mTrFinishBtn->setActive(bInCD);
    if (!bInCD) return;
    mLabTime->setText(LanguageManager::GetLanguage(textTimeLeft) + Utils::GetNormalCDString(int(left)));
    mLabFinishCost->setText(ExploreRules::FinishCost(left));
}

void ExploreWindow::OnClickFinish() {
    GameUtils::PlaySound("click");
    if (!bInCD) return;
    const int cost = ExploreRules::FinishCost(mExploreInfo->SecondsLeft());
    if (TeamManager::Instance->Money() < cost) return GameUtils::OnCurrencyNotEnough(AttributeName::money);
    askAboutOffer(noticeFinishNow, {GameUtils::JoinWords(cost, LanguageManager::GetLanguage(textMoney))},
                  [this] { expeditions().ExploreFinish(mExploreInfo->index); });
}

}  // namespace game
