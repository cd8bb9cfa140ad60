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

void LegendContestHistoryPage::OnInitPage() {
    PlaceX(trLeft, -legendHistoryHidden);
    PlaceX(trTip, legendHistoryHidden);
    mTeams->Init([this](int number) { return chosenTeam(number); });
    scrollHistory->WireCells<LegendHistoryUI>([this](LegendHistoryUI& cell) {
        cell.actionClickItem = [this](const ScrollItem& item) { OnClickHistory(*item.as<LegendHistoryData>()); };
        cell.funcSelect = [this](const ScrollItem& item) { return isChosen(*item.as<LegendHistoryData>()); };
    });
}

void LegendContestHistoryPage::OnRegisterEvent() {
    whileOpen += RankManager::Instance->actionQueryLegendWarHistory.add(
        [this](const LegendWarHistoryFullData& history) { scrollHistory->ShowList(history.rankInfo); });
    whileOpen += LegendContestManager::Instance->OnCombatResult.add(
        [](const LegendResult&) { RankManager::Instance->QueryLegendHistory(); });
}

void LegendContestHistoryPage::OnOpenPage() {
    SlideX(trLeft, 0);
    chosen_.reset();
    scrollHistory->RefreshCurrent(true);
    RankManager::Instance->QueryLegendHistory();
}

void LegendContestHistoryPage::OnClosePage() {
    SlideX(trLeft, -legendHistoryHidden);
    SlideX(trTip, legendHistoryHidden);
}

bool LegendContestHistoryPage::isChosen(const LegendHistoryData& info) const {
    return chosen_ && chosen_->history.pid == info.history.pid && chosen_->history.time == info.history.time;
}

void LegendContestHistoryPage::OnClickHistory(const LegendHistoryData& info) {
    chosen_ = info;
    scrollHistory->RefreshCurrent(true);
    labPlayerName->setText(engine::literal(info.history.othername));
    mTeams->ShowTeams(info.history.pid);
    SlideX(trTip, 0);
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
