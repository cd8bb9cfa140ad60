#include "campaign/map/level_pages_window.h"

#include "campaign/levels/adventure_helper.h"
#include "campaign/levels/adventure_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

constexpr float levelPanelIn = -244, levelPanelOut = 548;

AdventurePageUI& LevelPagesWindow::Page() {
    return *Handle<AdventurePageUI>(AdventurePageUI::In(*this, *mTrRightPage));
}

void LevelPagesWindow::Wire(AdventureUI& cell) {
    cell.actionClickAdventure = [this](const AdventurePtr& level) { OnClickAdventure(level); };
    cell.FuncAdventure = [this] { return Selected(); };
    cells_.emplace_back(&cell);
}

void LevelPagesWindow::PlacePagesOut(float leftX) {
    canClose = true;
    mBoxBk->setEnabled(false);
    PlaceX(mTrLeftPage, leftX);
    PlaceX(mTrRightPage, levelPanelOut);
    showBackdrop(false);
}

void LevelPagesWindow::ShowLeftPage(bool show, float x, std::function<void()> done) {
    canClose = !show;
    mBoxBk->setEnabled(show);
    SlideX(mTrLeftPage, x, std::move(done));
}

void LevelPagesWindow::ShowRightPage(bool show) {
    SlideX(mTrRightPage, show ? levelPanelIn : levelPanelOut, [this, show] { showBackdrop(show); });
}

void LevelPagesWindow::showBackdrop(bool behindBoth) {
    mTrBlack->setActive(behindBoth);
    mTrLeftBlack->setActive(!behindBoth);
}

void LevelPagesWindow::RefreshAdventure() {
    if (Selected()) Page().SetAdventure(Selected());
    ShowRightPage(Selected() != nullptr);
    for (const auto& cell : cells_)
        if (cell) cell->RefreshSelect();
}

void LevelPagesWindow::OnClickAdventure(const AdventurePtr& level) {
    GameUtils::PlaySound("click");
    if (level == Selected()) return;
    Selected() = level;
    Page().IsSweep(false);
    RefreshAdventure();
}

void LevelPagesWindow::HidePages() {
    Selected().reset();
    DropChoice();
    ShowRightPage(false);
}

void LevelPagesWindow::OnClickBk() {
    GameUtils::PlaySound("click");
    HidePages();
}

void LevelPagesWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    canClose ? Leave() : HidePages();
}

bool LevelPagesWindow::CheckStarRewardsLeft() {
    constexpr int allClaimed = 3061;
    if (AdventureManager::NextStep(AdventureHelper::Instance().mNowMode)) return true;
    GameNotice::ShowNotcie(allClaimed);
    return false;
}

}  // namespace game
