#include "modes/legend/challenge/legend_contest_record_window.h"

#include "battle/play/control/history/play_replay.h"
#include "battle/play/screen/details/soldier_settlement_window.h"
#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "kit/heroes/fill_grid.h"
#include "modes/legend/legend_teams_view.h"
#include "schema/shares_util.h"
#include "ui/mode_widgets.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

// ---- LegendBattleHistoryUI

DEFINE_VIEW(LegendBattleHistoryUI)

void LegendBattleHistoryUI::SetUI(const LegendHistoryLogData& battle, std::function<void()> showLog) {
    constexpr int numberedBattle = 65217;
    vid_ = battle.vid;
    onClickLog = std::move(showLog);
    sprTeam->setSprite(LegendTeamBadge(battle.myIndex));
    sprTeam2->setSprite(LegendTeamBadge(battle.pIndex));
    labBattleNum->setText(LanguageManager::GetLanguage(numberedBattle, battle.fightNum));
    trWin->setActive(battle.isWin);
    trLose->setActive(!battle.isWin);
}

void LegendBattleHistoryUI::OnClickLog() {
    GameUtils::PlaySound("page");
    if (onClickLog) onClickLog();
}

void LegendBattleHistoryUI::OnClickRecord() {
    GameUtils::PlaySound("click");
    PlayReplay(ReplayHost::Platform, vid_, ReplayKind::LegendContest);
}

// ---- LegendContestRecordWindow

DEFINE_VIEW(LegendContestRecordWindow)

void LegendContestRecordWindow::OnOpenWindow() {
    const std::vector<LegendHistoryLogData>& battles = param_.series.battles;
    showPlayers();
    FillGrid(*grid, *firstLine, uis, battles.size(), [&](LegendBattleHistoryUI& line, std::size_t i) {
        LegendHistoryLogData seen = battles[i];
        if (param_.needRevert) {
            seen.isWin = !seen.isWin;
            std::swap(seen.myIndex, seen.pIndex);
        }
        line.SetUI(seen, [this, battle = battles[i]] { showStatistics(battle); });
    });
    scroll->reset();
}

// The attacker stands on the left, unless his opponent is the one who looks.
void LegendContestRecordWindow::showPlayers() {
    struct Side {
        std::string name;
        int head;
        std::ptrdiff_t wins;
    };
    const auto& [record, battles] = param_.series;
    const auto wins = std::ranges::count(battles, true, &LegendHistoryLogData::isWin);
    Side left{record.myname, record.myicon, wins},
        right{record.othername, record.othericon, std::ssize(battles) - wins};
    if (param_.needRevert || record.isAtker != 1) std::swap(left, right);
    labName->setText(engine::literal(left.name));
    labName2->setText(engine::literal(right.name));
    ShowHead(sprIcon, sprFrame, left.head);
    ShowHead(sprIcon2, sprFrame2, right.head);
    labScores->setText(engine::join(left.wins, " : ", right.wins));
}

void LegendContestRecordWindow::showStatistics(const LegendHistoryLogData& battle) const {
    constexpr int numberedTeam = 283;
    NFMsg::KorSettlementAck statistics;
    if (!SharesUtil::Deserialize(statistics, battle.log)) return engine::error("a battle's statistics are damaged");
    if (statistics.teams.size() < 2) return;
    const auto name = [&statistics](std::size_t side, const std::string& player, int team) {
        std::string& shown = statistics.teams[side].name;
        if (shown.empty()) shown = player + LanguageManager::GetLanguage(numberedTeam, team);
    };
    const NFMsg::MsgLegendHistoryRecord& record = param_.series.record;
    const bool firstAttacked = record.isAtker == 1;  // the attacker's side comes first
    name(firstAttacked ? 0 : 1, record.myname, battle.myIndex);
    name(firstAttacked ? 1 : 0, record.othername, battle.pIndex);
    UIManager::Instance()->OpenWindowByParam<SoldierSettlementWindow>({.msg = std::move(statistics)});
}

void LegendContestRecordWindow::OnClickClose() {
    GameUtils::PlaySound("page");
    Close();
}

}  // namespace game
