/*
 * Lets the player choose the buffs of his next fight and shows the stars and MP that they come to.
 * A tap on an offered buff opens the tip, whose button toggles the buff in the manager's choice;
 * the lists and numbers are then read from that choice again. The page keeps no copy of the
 * choice, only a pointer to the lit buff. An answer that names a copy redraws everything, and the
 * challenge goes on to the array window only when the choice passes its check.
 */
#include "modes/fate_battle/fate_battle_prepare_page.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "core/session.h"
#include "modes/fate_battle/fate_battle_array_window.h"
#include "modes/fate_battle/fate_battle_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FateBattlePreparePage)

void FateBattlePreparePage::OnInitPage() {
    buffTip->object().setActive(false);
    buffTip->onClickAddRemove = [this](const FateBuffCellData& buff) { OnAddRemoveBuff(buff); };
    // The tip calls this when one of its own buttons closes it, so the light in the list goes out
    // as well.
    buffTip->closed = [this] { RefreshSelected(nullptr); };
    buffScroll->WireCells<FateBuffCell>([this](FateBuffCell& cell) {
        cell.onClick = [this](const FateBuffCellData& buff) { OnClickBuff(buff); };
        // Compares addresses, not ids, so the handlers must pass on the row itself; with a copy of
        // it no cell would light up.
        cell.isLit = [this](const FateBuffCellData& buff) { return &buff == curBuffData; };
    });
    AddedFateBuffCell::Wire(*addedBuffScroll, *addedCell, [this](const FateBuffCellData& buff) { ShowTip(buff); });
}

void FateBattlePreparePage::OnRegisterEvent() {
    whileOpen += FateBattleManager::Instance->actQueryPrepare.add([this] { RefreshUI(); });
}

// Hides the tip without its `closed` call. The lit buff stays set until RefreshUI clears it at the
// next opening.
void FateBattlePreparePage::OnClosePage() { buffTip->object().setActive(false); }

void FateBattlePreparePage::RefreshUI() {
    const FateBattleManager& fate = *FateBattleManager::Instance;
    // Must come before ShowList, because the cells ask isLit while they draw themselves.
    curBuffData = nullptr;
    buffScroll->ShowList(fate.curBuffs);
    RefreshChoice();
    RefreshRewards();
    labCopyName->setText(fate.GetCopyName(fate.copyID));
}

void FateBattlePreparePage::OnUpdate() {
    if (Session::isUpdateFrame) labLeftBattleTime->setText(FateBattleManager::Instance->dates.GetBattleTimeLeft());
}

void FateBattlePreparePage::RefreshChoice() {
    const FateBattleManager& fate = *FateBattleManager::Instance;
    // Adding one buff can block others of its group, so the offered cells are redrawn too, not
    // just the chosen list.
    buffScroll->RefreshCurrent(true);
    addedBuffScroll->ShowList(StarBuffsLast(fate.choice.Added()), false);
    noBuffs->setActive(addedBuffScroll->items().empty());
    labStars->setText(fate.choice.GetStarLv());
    labFate->setText(engine::join(fate.choice.GetFateCount(), "/", fate.dates.GetMaxFate()));
}

void FateBattlePreparePage::RefreshRewards() {
    const int stars = FateBattleManager::Instance->finishedStars;
    labMaxFinished->setText(stars);
    // The maximum with 1 keeps an empty parameter from dividing by zero. With 12 stars of 40 the
    // bar stands at 0.3.
    sli_process->setValue(float(stars) / float(std::max(FateBattleParamData::Instance.maxRewardStar, 1)));
    std::size_t next = 0;
    // Rewards fill the cells in the order of the table; rows beyond the last cell are not shown.
    for (const FateRewardData& reward : LoaderManager::Instance->GetAllConfigData<FateRewardData>())
        if (next < rcells.size()) rcells[next++]->SetCellInfo(reward, stars);
}

// ---- choosing

void FateBattlePreparePage::RefreshSelected(const FateBuffCellData* lit) {
    curBuffData = lit;
    buffScroll->RefreshCurrent(true);
}

void FateBattlePreparePage::OnClickBuff(const FateBuffCellData& buff) {
    constexpr int opensInDays = 137;
    const FateBattleManager& fate = *FateBattleManager::Instance;
    // A buff whose group is already taken by another ignores the tap without a notice; the other
    // must be removed first.
    if (fate.choice.CheckGrouped(buff)) return;
    if (!fate.dates.IsBuffOpened(buff.openDay))
        return GameNotice::ShowNotcie(opensInDays, fate.dates.GetDaysToOpen(buff.openDay));
    ShowTip(buff);
    RefreshSelected(&buff);
}

void FateBattlePreparePage::ShowTip(const FateBuffCellData& buff) {
    const FateBuffChoice& choice = FateBattleManager::Instance->choice;
    buffTip->SetContent(buff, choice.IsSelectedBuff(buff.id), choice.IsOverCost(buff.needMp));
}

void FateBattlePreparePage::OnAddRemoveBuff(const FateBuffCellData& buff) {
    constexpr int notEnough = 3035, mpText = 65016;
    // Toggle fails only when adding costs too many MP, so a removal never ends in this notice.
    if (!FateBattleManager::Instance->choice.Toggle(buff))
        return GameNotice::ShowNotcie(notEnough, LanguageManager::GetLanguage(mpText));
    RefreshChoice();
}

void FateBattlePreparePage::OnClickChallenge() {
    using enum FateBuffChoice::Refusal;
    GameUtils::PlaySound("click");
    const FateBattleManager& fate = *FateBattleManager::Instance;
    switch (fate.choice.CheckChallenge(fate.finishedStars)) {
        case FightsAreOver: return GameNotice::ShowNotcie(1023);
        case NoStars: return GameNotice::ShowNotcie(3335);
        case TooManyStars: return GameNotice::ShowNotcie(3336, FateBattleParamData::Instance.maxJumpStar);
        case None: UIManager::Instance()->OpenWindow<FateBattleArrayWindow>();
    }
}

}  // namespace game
