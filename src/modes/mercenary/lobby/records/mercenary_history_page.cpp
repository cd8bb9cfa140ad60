#include "modes/mercenary/lobby/records/mercenary_history_page.h"

#include "content/language_manager.h"
#include "kit/dates.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryHistoryUI)
DEFINE_VIEW(MercenaryHistoryPage)

static constexpr float historyListAway = -950, historyRecordAway = 900;

void MercenaryHistoryUI::OnShow(const RunHistoryPtr& run) {
    constexpr int textEndless = 410073;
    const NFMsg::MsgMercenaryHistory& msg = run->msg;
    mLabDate->setText(DateTimeText(msg.combatDate));
    mLabHard->setText(msg.isendless == 1 ? LanguageManager::GetLanguage(textEndless)
                                         : LanguageManager::GetMercenaryHard(msg.hard));
    mTrWin->setActive(msg.win);
    mTrFail->setActive(!msg.win);
    ShowRunLineups(lineups_, HeroesOfRun(msg), *MercenaryManager::Instance);
    mSprBk->setSprite(owner->IsSelected(*run) ? "ybzl-phd2" : "ybzl-phd1");
}

void MercenaryHistoryUI::OnClickHistory() {
    GameUtils::PlaySound("ui_toggle");
    owner->OnClickHistory(Data());
}

void MercenaryHistoryPage::OnInitPage() {
    PlaceX(trLeft, historyListAway);
    PlaceX(trTip, historyRecordAway);
    mRecord->Init();
    mScroll->WireCells<MercenaryHistoryUI>([this](MercenaryHistoryUI& cell) { cell.owner = this; });
}

void MercenaryHistoryPage::OnRegisterEvent() {
    whileOpen += CombatHistoryManamger::Instance->actionMercenaryHistoryChange.add([this] { OnHistoryChange(); });
}

void MercenaryHistoryPage::OnOpenPage() {
    SlideX(trLeft, 0);
    CombatHistoryManamger& history = *CombatHistoryManamger::Instance;
    if (!history.mercenaryHistoryAsked.IsFresh() || history.GetMercenaryHistoryList().empty())
        history.QueryMercenaryHistory();
    else
        OnHistoryChange();
}

void MercenaryHistoryPage::OnClosePage() {
    SlideX(trLeft, historyListAway);
    SlideX(trTip, historyRecordAway);
}

void MercenaryHistoryPage::OnHistoryChange() {
    std::vector<RunHistoryPtr> runs = CombatHistoryManamger::Instance->GetMercenaryHistoryList();
    std::ranges::stable_sort(runs, std::greater(), [](const RunHistoryPtr& run) { return run->msg.combatDate; });
    mScroll->ShowList(runs, !IsRecovery());
    mTrEmpty->setActive(runs.empty());
    ShowTip(run_.In(runs, &MercenaryHistoryData::id));
}

void MercenaryHistoryPage::OnClickHistory(const RunHistoryPtr& run) {
    run_ = IsSelected(*run) ? "" : run->id;
    ShowTip(run_.id().empty() ? nullptr : run);
}

void MercenaryHistoryPage::ShowTip(RunHistoryPtr run) {
    info = std::move(run);
    mScroll->RefreshCurrent(true);
    if (info) mRecord->Show(info->msg);
    SlideX(trTip, info ? 0 : historyRecordAway);
}

void MercenaryHistoryPage::OnClickDelete() {
    GameUtils::PlaySound("click");
    if (const RunHistoryPtr run = info) CombatHistoryManamger::Instance->DeleteMercenaryHistory(*run);
}

}  // namespace game
