/*
 * Lists the player's past fights and shows the opponent's draft for the one that is chosen.
 * Opening the page sends a query, and its event brings the list through RefreshList. A click on a
 * cell goes back to the page, which stores the choice and has the cells redraw their backgrounds.
 * The replay and the statistics work on the chosen record and do nothing without one.
 */
#include "modes/fungame/pages/fungame_history_page.h"

#include "battle/play/control/history/combat_history_manamger.h"
#include "battle/play/control/history/play_replay.h"
#include "battle/play/screen/details/soldier_settlement_window.h"
#include "core/logging.h"
#include "engine/text/literal.h"
#include "kit/dates.h"
#include "player/team_manager.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"
#include "wire/message.h"

namespace game {

DEFINE_VIEW(FunGameHistoryUI)
DEFINE_VIEW(FunGameHistoryPage)

void FunGameHistoryUI::OnShow(const FunGameRecordPtr& record) {
    // Any value other than 1 and 0 hides both marks.
    mTrWin->setActive(record->win == 1);
    mTrFail->setActive(record->win == 0);
    mLabNameP1->setText(engine::literal(record->name1));
    mLabNameP2->setText(engine::literal(record->name2));
    ShowHead(mSprIconP1, mSprIconFrameP1, record->icon1);
    ShowHead(mSprIconP2, mSprIconFrameP2, record->icon2);
    mSprDuanwei1->setSprite(FunGameTierIcon(record->score1));
    mSprDuanwei2->setSprite(FunGameTierIcon(record->score2));
    mLabDate->setText(DateTimeText(record->time));
    mSprBk->setSprite(funcSelect && funcSelect(record) ? "jjc-jld2" : "jjc-jld1");
}

void FunGameHistoryUI::OnClickHistory() {
    GameUtils::PlaySound("click");
    if (actionClickItem) actionClickItem(FunGameRecordPtr(Data()));
}

// ---- the page

void FunGameHistoryPage::OnInitPage() {
    mScrollPlayer->WireCells<FunGameHistoryUI>([this](FunGameHistoryUI& cell) {
        cell.actionClickItem = [this](const FunGameRecordPtr& record) {
            // A click on the chosen record takes the choice back: the kept time becomes 0 and the
            // record null.
            fight_ = record == msg ? 0 : record->time;
            show(record == msg ? nullptr : record);
        };
        cell.funcSelect = [this](const FunGameRecordPtr& record) { return record == msg; };
        mScrollPlayer->RefreshCurrent(true);
    });
}

void FunGameHistoryPage::OnRegisterEvent() {
    whileOpen += CombatHistoryManamger::Instance->actionQueryFunGameHistory.add([this] { RefreshList(); });
}

void FunGameHistoryPage::OnOpenPage() {
    // Both sides start off the screen so that they can slide in. A recovered page skips this and
    // leaves them where they are.
    if (!IsRecovery()) {
        PlaceX(mTrLeft, -900);
        PlaceX(mTrRight, 900);
    }
    CombatHistoryManamger::Instance->QUeryFunGameHistory();
}

void FunGameHistoryPage::RefreshList() {
    const auto& records = CombatHistoryManamger::Instance->GetFunGameHistoryList();
    SlideX(mTrLeft, 0);
    mScrollPlayer->ShowList(records, !IsRecovery());
    mTrNoFights->setActive(records.empty());
    // A new answer may bring other objects for the same fights, so the choice is looked up by its
    // time and not by the old pointer.
    show(fight_.In(records, &NFMsg::FunGameHistroyRecord::time));
}

void FunGameHistoryPage::show(const FunGameRecordPtr& record) {
    // Must be set before the refresh, since funcSelect compares each cell's record with it.
    msg = record;
    mScrollPlayer->RefreshCurrent(true);
    SlideX(mTrRight, msg ? 0 : 950);
    // The player can be on either side of a record. If id1 is his, the opponent is name2,
    // otherwise name1.
    if (msg) mTeam->Show(msg->id1 == TeamManager::Instance->id ? msg->name2 : msg->name1, msg->partners, msg->skills);
}

void FunGameHistoryPage::OnClickVideo() {
    GameUtils::PlaySound("click");
    if (msg && !msg->video.empty()) PlayReplay(ReplayHost::Center, msg->video, ReplayKind::FunGame);
}

void FunGameHistoryPage::OnClickSettlement() {
    GameUtils::PlaySound("click");
    // Both an empty text and "0" count as a fight without statistics, and are sorted out before
    // anything is parsed.
    if (!msg || msg->settlement.empty() || msg->settlement == "0") return;
    NFMsg::KorSettlementAck statistics;
    // If parsing fails, the error is logged and no window opens, so half-read numbers are never
    // shown.
    if (!wire::Deserialize(statistics, msg->settlement))
        return Debuger::LogError("the statistics of a FunGame fight can't be read");
    UIManager::Instance()->OpenWindowByParam<SoldierSettlementWindow>({.msg = statistics});
}

}  // namespace game
