#include "modes/mercenary/lobby/fates/fate_select_window.h"

#include "content/language_manager.h"
#include "kit/heroes/fill_grid.h"
#include "modes/mercenary/lobby/fates/fate_rules.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FateSelectWindow)

static int cardsHeld() { return (TeamManager::Instance->MonthCard() > 0) + (TeamManager::Instance->SeasonCard() > 0); }
static int fateCapacity() { return GameParamData::Instance.mercenaryFateCount + cardsHeld(); }

void FateSelectWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    mScroll->WireCells<MercenaryFateItemUI>([this](MercenaryFateItemUI& cell) { wire(cell); });
}

void FateSelectWindow::wire(MercenaryFateItemUI& cell) {
    cell.actionClickFate = [this](const FatePtr& fate) { toggle(fate); };
    cell.IsSelect = [this](const PartnerFateInfo& fate) {
        return std::ranges::count(selectFateList, fate.ConfigID(), &PartnerFateInfo::ConfigID) > 0;
    };
    cell.GetLevel = [] { return 2; };  // every bond that has a level shows it
}

void FateSelectWindow::OnOpenWindow() {
    selectFateList.clear();
    mScroll->ShowList(FatesToReach(level));
    mTrTip->setActive(cardsHeld() < 2);
    showChoice();
}

void FateSelectWindow::toggle(const FatePtr& fate) {
    constexpr int noticeFull = 3294;
    if (!std::erase(selectFateList, fate)) {
        if (int(selectFateList.size()) >= fateCapacity()) return GameNotice::ShowNotcie(noticeFull);
        selectFateList.push_back(fate);
    }
    showChoice();
}

void FateSelectWindow::showChoice() {
    constexpr int textChosen = 410706;
    const std::string count = engine::join("[ffffff]", selectFateList.size(), "/", fateCapacity(), "[-]");
    mLabCount->setText(engine::join("[f8e3c0]", LanguageManager::GetLanguage(textChosen, count), "[-]"));
    mScroll->RefreshCurrent(true);
    FillGrid(*mGrid, *mFateUI, mGridFateUIList, selectFateList.size(),
             [this](MercenaryFateItemUI& cell, std::size_t i) {
                 wire(cell);
                 cell.SetFate(selectFateList[i]);
             });
}

void FateSelectWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    MercenaryManager::Instance->StartMercenary(level, selectFateList);
}

void FateSelectWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
