#include "modes/legend/legend_contest_history_page.h"

#include "engine/text/literal.h"
#include "modes/legend/challenge/legend_contest_record_window.h"
#include "modes/legend/legend_contest_manager.h"
#include "player/team_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(LegendHistoryUI)

void LegendHistoryUI::OnShow(const LegendHistoryData& info) {
    const NFMsg::MsgLegendHistoryRecord& past = info.history;
    const auto side = [](const std::string& name, int head, int before, int after) {
        return VersusSide{name, head, before, after, after <= before};
    };
    const VersusSide own = side(past.myname, past.myicon, past.myoldrank, past.mynowrank);
    const VersusSide other = side(past.othername, past.othericon, past.otheroldrank, past.othernowrank);
    const bool won = (past.win == 1) != (past.pid == TeamManager::Instance->id);
    const bool attacked = past.isAtker == 1;
    ShowVersus({attacked ? own : other, attacked ? other : own, won == attacked, past.time});
    ShowOwnResult(won, !won);
    ShowOwnSide(attacked);
}

DEFINE_VIEW(LegendContestHistoryPage)

static constexpr float legendHistoryHidden = 900;

static std::pair<std::int64_t, std::int64_t> legendFight(const LegendHistoryData& info) {
    return {info.history.pid, info.history.time};
}

void LegendContestHistoryPage::OnInitPage() {
    PlaceX(trLeft, -legendHistoryHidden);
    PlaceX(trTip, legendHistoryHidden);
    mTeams->Init([this](int number) { return chosenTeam(number); });
    scrollHistory->WireCells<LegendHistoryUI>([this](LegendHistoryUI& cell) {
        cell.actionClickItem = [this](const ScrollItem& item) {
            const LegendHistoryData info = *item.as<LegendHistoryData>();
            fight_ = legendFight(info);
            show(&info);
        };
        cell.funcSelect = [this](const ScrollItem& item) {
            return legendFight(*item.as<LegendHistoryData>()) == fight_.id();
        };
    });
}

void LegendContestHistoryPage::OnRegisterEvent() {
    whileOpen +=
        RankManager::Instance->actionQueryLegendWarHistory.add([this](const LegendWarHistoryFullData& history) {
            scrollHistory->ShowList(history.rankInfo, !IsRecovery());
            mTrNoFights->setActive(history.rankInfo.empty());
            show(fight_.Find(history.rankInfo, legendFight));
        });
    whileOpen += LegendContestManager::Instance->OnCombatResult.add(
        [](const LegendResult&) { RankManager::Instance->QueryLegendHistory(); });
}

void LegendContestHistoryPage::OnOpenPage() {
    SlideX(trLeft, 0);
    if (!IsRecovery()) show(nullptr);
    RankManager::Instance->QueryLegendHistory();
}

void LegendContestHistoryPage::OnClosePage() {
    SlideX(trLeft, -legendHistoryHidden);
    SlideX(trTip, legendHistoryHidden);
}

void LegendContestHistoryPage::show(const LegendHistoryData* info) {
    chosen_ = info ? std::optional(*info) : std::nullopt;
    scrollHistory->RefreshCurrent(true);
    SlideX(trTip, info ? 0 : legendHistoryHidden);
    if (!info) return;
    labPlayerName->setText(engine::literal(info->history.othername));
    mTeams->ShowTeams(info->history.pid);
}

LegendTeamsView::Team LegendContestHistoryPage::chosenTeam(int number) const {
    const auto place = std::size_t(number - 1);
    return chosen_ && place < chosen_->partners.size() ? chosen_->partners[place].partners : LegendTeamsView::Team();
}

void LegendContestHistoryPage::OnClickVideo() {
    GameUtils::PlaySound("page");
    if (!chosen_) return;
    UIManager::Instance()->OpenWindowByParam<LegendContestRecordWindow>(
        {{chosen_->history, Legend::GetDatas(chosen_->Logs, chosen_->history.isAtker == 1)}});
}

}  // namespace game
