#include "social/ranks/views/rank_window.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "doors/social.h"
#include "figures/preview_utils.h"
#include "kit/unlocks.h"
#include "social/ranks/rank_manager.h"
#include "social/ranks/views/service_rows.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

static constexpr float rankCardShown = -640, rankCardHidden = 380;

DEFINE_VIEW(ServiceRankUI)
DEFINE_VIEW(RankWindow)

void Door::OpenRanks() { UIManager::Instance()->OpenWindowByParam<RankWindow>({}, true); }
void Door::OpenHeroRanks(int hero) { UIManager::Instance()->OpenWindowByParam<RankWindow>({hero}, true); }

void RankWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    PlaceX(mTrRight, rankCardHidden);
    for (std::size_t i = 0; i < std::min(mListCareerUI.size(), std::size(GameUtils::openCareer)); ++i) {
        mListCareerUI[i]->SetInfo("", 0, GameUtils::openCareer[i]);
        mListCareerUI[i]->actionClickChoose = [this](int chosen) { OnChooseCareer(chosen); };
    }
    board.Init({.list = mScroll,
                .likesLeft = mLabTodayZan,
                .myRank = mLabMyRank,
                .myRankCaption = mLabMyRankLab,
                .podium = mPartnerTip,
                .nobody = mTrNobody},
               [this](const RankRow& row) { OnClickRank(row); });
}

void RankWindow::OnRegisterEvent() {
    RankManager& ranks = *RankManager::Instance;
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    whileOpen += board.FollowUpvotes();
    whileOpen += ranks.actionRankUpdate.add([this](ServerRankType type) {
        // The answer to an earlier filter would set that again.
        const ServiceRankFullData& stored = RankManager::Instance->Boards().service;
        if (type == ServerRankType::Service && stored.Of(cross).Matches(career, partner)) RefreshCurUI();
    });
    whileOpen += ranks.actionQueryServiceRank.add([this](std::int64_t id, const NFMsg::QueryServiceRankAck& card) {
        choose(id);
        mRankTipsUI->RefreshPlayer(
            card, {.showAlphaBG = true, .partnerCfg = partner, .cross = cross, .showCheckFormation = true});
    });
    whileOpen += ranks.actionQueryServiceRankPartner.add(
        [this](std::int64_t, const NFMsg::QueryServiceRankPartnerAck& hero) { mRankTipsUI->RefreshPartnerIcon(hero); });
}

void RankWindow::OnUnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    board.Recycle();
    mRankTipsUI->Recycle();
}

void RankWindow::OnOpenWindow() {
    constexpr float withoutCareers = -76;
    if (!IsRecovery()) board.Clear();
    mTrCareer->setActive(partner < 1);
    PlaceX(mTrRank, partner < 1 ? 0 : withoutCareers);
    showFilters();
    const ServiceRankFullData& stored = RankManager::Instance->Boards().service;
    if (stored.IsRecent() && stored.Of(cross).Matches(career, partner)) return RefreshCurUI();
    load();
}

void RankWindow::OnCloseWindow() { SlideX(mTrRight, rankCardHidden); }

void RankWindow::load() { RankManager::Instance->LoadServiceRank(cross, career, partner); }

void RankWindow::RefreshCurUI() {
    const ServiceRankFullData::Scope& scope = RankManager::Instance->Boards().service.Of(cross);
    career = scope.career;
    partner = scope.partnerid;
    showFilters();
    board.Show(ServiceRows(scope.rankInfo), true);
    board.ShowMyRank(scope.myRank);
    const RankRow* chosen = board.Find(board.Chosen());
    chosen ? RankManager::Instance->QueryServiceRank(chosen->id, cross) : choose(0);
}

void RankWindow::showFilters() {
    for (std::size_t i = 0; i < mServiceBtns.size(); ++i) mServiceBtns[i]->RefreshSelect(int(i) == cross);
    for (const auto& button : mListCareerUI) button->RefreshSelect(career);
    mLabTitle->setText(title());
}

std::string RankWindow::title() const {
    constexpr int thisServer = 410324, allServers = 410325, ranking = 120;
    const std::string gap = GameSetting::LanguagePackage == LanguageType::English ? " " : "";
    const std::string filter = partner > 0  ? GameUtils::GetPartnerName(partner)
                               : career > 0 ? GameUtils::GetCareerRaceName(career)
                                            : "";
    return LanguageManager::GetLanguage(cross ? allServers : thisServer) + (filter.empty() ? "" : gap + filter) + gap +
           LanguageManager::GetLanguage(ranking);
}

void RankWindow::choose(std::int64_t player) {
    board.Choose(player);
    SlideX(mTrRight, player ? rankCardShown : rankCardHidden);
}

void RankWindow::OnClickRank(const RankRow& row) {
    if (row.id == board.Chosen()) return choose(0);
    RankManager::Instance->QueryServiceRank(row.id, cross);
}

void RankWindow::OnClickCross(Node& button) {
    GameUtils::PlaySound("page");
    const int scope = TouchListener::of(button).param<int>();
    if (scope == cross) return;
    if (scope == 1 && !CheckUnlocked(FunType::NewBieLevel)) return;
    cross = scope;
    load();
}

void RankWindow::OnChooseCareer(int chosen) {
    GameUtils::PlaySound("page");
    if (chosen == CareerRaceUI::all && career == CareerRaceUI::all) return;
    career = chosen == career ? CareerRaceUI::all : chosen;
    showFilters();
    load();
}

void RankWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
