/*
 * Shows both sides' statistics, from the answer given as parameter or from one requested on
 * opening. RefresgDps splits the answer, settles the names and gives each column its side. A
 * column keeps that side and redraws from it when the tab changes; RefreshUI restarts the growth,
 * and onUpdate carries it to the end.
 */
#include "battle/play/screen/details/soldier_settlement_window.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "content/joined_words.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/text/literal.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SoldierSettlementUI)
DEFINE_VIEW(SoldierSettlementWindow)

// ---- the window

void SoldierSettlementWindow::OnOpenWindow() {
    // Without a message this draws two empty columns, which stand until the answer comes.
    RefresgDps(param_.msg.value_or(NFMsg::KorSettlementAck{}));
    if (param_.msg) return;
    CombatManager::Instance->GetKorSettlementAck(
        [self = Handle<SoldierSettlementWindow>(this)](const NFMsg::KorSettlementAck& ack) {
            // The answer can come after the window is gone, so the callback holds a handle and
            // tests it.
            if (self) self->RefresgDps(ack);
        },
        param_.combatId, param_.mBattleType);
}

void SoldierSettlementWindow::RefresgDps(const NFMsg::KorSettlementAck& ack) {
    const BattleKind& kind = CombatManager::Instance->Kind();
    auto [mine, other] = StatisticsOf(ack);
    const std::size_t first = mine.name.find_first_not_of(' ');
    // True for a name that is a lone 0 between optional spaces, such as " 0 ", but not for "10" or
    // a blank name. The player's id then takes its place, unless the battle kind has its own
    // naming.
    const bool unnamed =
        first != std::string::npos && mine.name[first] == '0' && first == mine.name.find_last_not_of(' ');
    if (!ack.teams.empty() && kind.ownNameInStatistics)
        mine.name = kind.ownNameInStatistics(mine.name);
    else if (unnamed)
        mine.name = std::to_string(TeamManager::Instance->id);
    // The second argument tells the naming function whether a battle type was passed in, as for an
    // earlier battle.
    if (ack.teams.size() >= 2 && kind.opponentNameInStatistics)
        other.name = kind.opponentNameInStatistics(other.name, param_.mBattleType >= 0);
    myTeam->SetSoldierSettlement(std::move(mine));
    enemyTeam->SetSoldierSettlement(std::move(other));
}

void SoldierSettlementWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- a column

void SoldierSettlementUI::SetSoldierSettlement(SideStatistics side) {
    side_ = std::move(side);
    // New data starts on the combined tab, and this must be set before RefreshUI reads it.
    isAttack = StatisticsTab::All;
    mLabName->setText(engine::literal(side_.name));
    RefreshUI();
    mScroll->reset();
}

void SoldierSettlementUI::OnClickLeft() { choose(StatisticsTab::Dealt); }
void SoldierSettlementUI::OnClickRight() { choose(StatisticsTab::Taken); }
void SoldierSettlementUI::OnClickAdd() { choose(StatisticsTab::Healing); }
void SoldierSettlementUI::OnClickAll() { choose(StatisticsTab::All); }

void SoldierSettlementUI::choose(StatisticsTab tab) {
    GameUtils::PlaySound("click");
    // Pressing the current tab again clicks but does not restart the growth.
    if (std::exchange(isAttack, tab) != tab) RefreshUI();
}

void SoldierSettlementUI::RefreshUI() {
    // Zero, unlike none, means that the growth is running; onUpdate tests for a value, not for a
    // time above 0.
    wait_time = 0;
    mSlider->setValue(0);
    for (std::size_t i = 0; i < mListBtn.size(); ++i)
        mListBtn[i]->setSprite(StatisticsTab(i) == isAttack ? "tj-yq01" : "tj-yq02");
    mLabSlider->setText(side_.list.empty() ? "" : GameUtils::JoinWords(side_.Total(isAttack), "[00ff00](100%)[-]"));
    mTrMVP->setActive(isAttack == StatisticsTab::All && side_.showmvp);

    const std::vector<SoldierSettlementInfo> rows = side_.Sorted(isAttack);
    // Runs over the longer of rows and existing cells, so leftover cells are hidden: with 3 rows
    // after 5, cells 3 and 4 go dark. The minimum of 1 reaches the template even when there are no
    // rows, which would otherwise stay visible.
    for (std::size_t i = 0; i < std::max({rows.size(), parnters.size(), std::size_t(1)}); ++i) {
        DpsResultUI& cell = rowAt(i);
        cell.object().setActive(i < rows.size());
        if (i < rows.size()) cell.SetSoldier(rows[i], isAttack, side_.Share(rows[i], isAttack));
    }
    mGrid->layout();
}

// Appends at most one cell per call, so indices must be asked for in rising order without gaps.
DpsResultUI& SoldierSettlementUI::rowAt(std::size_t index) {
    if (index < parnters.size()) return *parnters[index];
    return *parnters.emplace_back(index == 0 ? mUI.get()
                                             : engine::copy(mUI->object(), &mGrid->object()).get<DpsResultUI>());
}

void SoldierSettlementUI::onUpdate() {
    if (!wait_time) return;
    *wait_time += engine::clock().deltaTime();
    // Ending before the curve is read makes the last frame exactly 1, whatever the curve's end
    // value, and avoids dividing by a finish_time of 0.
    if (*wait_time >= finish_time) wait_time.reset();
    const float grown = wait_time ? mCurve().Evaluate(*wait_time / finish_time) : 1;
    // A side whose total is 0 keeps an empty bar, though its rows still get their final frame.
    mSlider->setValue(side_.Total(isAttack) > 0 ? grown : 0);
    for (DpsResultUI* cell : parnters) cell->ShowGrowth(grown);
}

}  // namespace game
