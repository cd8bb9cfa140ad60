#include "modes/tavern/expeditions/explore_window.h"

#include "content/language_manager.h"
#include "doors/tavern.h"
#include "engine/ui/unseen.h"
#include "figures/preview_utils.h"
#include "kit/currency/currency_window.h"
#include "kit/entrances.h"
#include "player/explore_rules.h"
#include "player/team_manager.h"
#include "schema/tables/tavern_rows.wire.h"
#include "ui/await_answer.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ExploreWindow)

void Door::OpenExplore() {
    ExploreState& expeditions = *TeamManager::Instance->explore;
    AwaitAnswer(expeditions.actionExploreChange, [] { UIManager::Instance()->OpenWindow<ExploreWindow>(true); });
    expeditions.ExploreQuery();
}
static const Entrance exploreEntrances[] = {{CityUIType::explore, Door::OpenExplore},
                                            {LinkType::Explore, Door::OpenExplore, FunType::explore}};

// ---- the window's life

void ExploreWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    for (const auto& cell : mExploreItemUIList)
        cell->actionClickExploreInfo = [this](ExplorePtr offer) { OnClickExplore(offer); };
    wireOfferPage();
    mInclinationPage->Init();
}

void ExploreWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::OnlyMoney); }

void ExploreWindow::OnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    TeamManager& team = *TeamManager::Instance;
    whileOpen +=
        team.explore->actionExploreChange.add([this](int index, const ExplorePtr&) { OnExploreChange(index); });
    whileOpen += team.explore->actionExplorePartnersUpdate.add([this] { mInclinationPage->OnExplorePartnersUpdate(); });
    whileOpen += team.actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name != AttributeName::explore_refresh_count) return;
        showRefresh();
        engine::ui::standsForAnother(*mTrRefresh);  // who taps on hasn't seen them yet
    });
}

void ExploreWindow::OnOpenWindow() {
    const Draft draft = draft_;
    forgetOffer();
    mTrPage->setActive(true);
    PlaceX(mTrLeftPage, -pageAway);
    PlaceX(mTrRightPage, pageAway);
    mInclinationPage->Reset();
    showTeamCount();
    showSlots();
    showRefresh();
    showDraft(draft);
    if (IsRecovery()) TeamManager::Instance->explore->ExploreQuery();  // a new day has refreshes of its own
}

void ExploreWindow::OnUpdate() {
    UpdateTime();
    UpdateCloseTip();
    UpdateAddPartner();
}

void ExploreWindow::OnUnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    mInclinationPage->mSheet->mPreviewCtrl->Recycle();
}

// ---- the slots

void ExploreWindow::showTeamCount() {
    const ExploreRules::Queues queues = ExploreRules::CountQueues();
    mLabTeamCount->setText(engine::join(queues.running, "/", queues.open));
    const float caption = mLabTimeCountDes->printedSize().x;  // it and its mark hang on the count
    PlaceX(&mLabTeamCount->object(), caption - 605);
    PlaceX(&mLabTimeCountDes->object(), -caption - 6);
    PlaceX(mTrTimeCountDes, -caption - 18);
}

void ExploreWindow::showSlots() {
    const auto& offers = TeamManager::Instance->explore->GetExploreDic();
    for (std::size_t i = 0; i < mExploreItemUIList.size(); ++i) {
        const auto found = offers.find(int(i) + 1);
        mExploreItemUIList[i]->SetExploreInfo(found == offers.end() ? nullptr : found->second);
    }
}

void ExploreWindow::OnClickExplore(const ExplorePtr& offer) {
    constexpr int noticeMoreHeroes = 3081, noticeAllOut = 3082;
    if (!offer->Ongoing()) {
        const ExploreRules::Queues queues = ExploreRules::CountQueues();
        if (!queues.HasRoom())
            return queues.heroesToNext > 0 ? GameNotice::ShowNotcie(noticeMoreHeroes, queues.heroesToNext)
                                           : GameNotice::ShowNotcie(noticeAllOut);
    } else if (offer->IsFinish()) {
        TeamManager::Instance->explore->ExploreReward(offer->index);
        return GameNotice::HoldToastsForAnswer();
    }
    ShowTip(offer);
}

void ExploreWindow::OnExploreChange(int index) {
    showTeamCount();
    showSlots();
    if (index == 0) mInclinationPage->RefreshMarks();
    if (!mExploreInfo) return closeOfferPage();
    const auto& offers = TeamManager::Instance->explore->GetExploreDic();
    const auto shown = offers.find(mExploreInfo->index);
    const ExplorePtr now = shown == offers.end() ? nullptr : shown->second;
    if (!now || now->ConfigId() != mExploreInfo->ConfigId()) return closeOfferPage();
    if (now->Ongoing())
        now->IsFinish() ? closeOfferPage() : ShowTip(now);
    else
        bInCD ? closeOfferPage() : goOnChoosing(now);
}

// ---- the refresh

void ExploreWindow::showRefresh() {
    constexpr int textRefreshesLeft = 127;
    const ExploreRefreshData& terms = ExploreRefreshData::Instance;
    const int used = TeamManager::Instance->ExploreRefreshCount();
    mLabRefresh->object().setActive(used == 0);
    mLabRefreshCost->object().setActive(used != 0);
    mLabRefreshCount->object().setActive(used != 0);
    mLabRefreshCost->setText(terms.needMoney);
    const std::string left = engine::join("[e9e9e9]", terms.refreshCount - used, "/", terms.refreshCount - 1, "[-]");
    mLabRefreshCount->setText("[D0BAA0]" + LanguageManager::GetLanguage(textRefreshesLeft, left) + "[-]");
}

void ExploreWindow::OnClickRefresh() {
    constexpr int noticeNoRefreshLeft = 3019, noticeRareOffers = 3088, rareQuality = 5;
    GameUtils::PlaySound("click");
    const TeamManager& team = *TeamManager::Instance;
    const ExploreRefreshData& terms = ExploreRefreshData::Instance;
    const int used = team.ExploreRefreshCount();
    if (used >= terms.refreshCount) return GameNotice::ShowNotcie(noticeNoRefreshLeft);
    if (used > 0 && team.Money() < terms.needMoney) return GameUtils::OnCurrencyNotEnough(AttributeName::money);
    const auto wouldBeMissed = [](const auto& slot) {
        return slot.second->Quality() == rareQuality && !slot.second->Ongoing();
    };
    if (std::ranges::none_of(team.explore->GetExploreDic(), wouldBeMissed)) return team.explore->ExploreRefresh();
    GameNotice::ShowConfrimWindow(noticeRareOffers, [self = Handle<ExploreWindow>(this)] {
        if (self && self->HasOpen()) TeamManager::Instance->explore->ExploreRefresh();
    });
}

// ---- the other buttons

void ExploreWindow::OnClickSelectPartner() { mInclinationPage->Open(); }

void ExploreWindow::OnClickTips() { ShowHelp(410111, 410112); }

void ExploreWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (mExploreInfo) return closeOfferPage();
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
