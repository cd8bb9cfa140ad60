/*
 * Fills the level list from OriginManager and hands a picked level back to it. Opening the window
 * decides which group tabs appear and which group holds the current level, then showGroup fills
 * the scroll view for nowType. Taps on cells and tabs come back through the callbacks wired in
 * OnInitWindow, so that wiring must precede any tap.
 */
#include "modes/origin/origin_select_window.h"

#include "content/language_manager.h"
#include "modes/origin/origin_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(OriginSelectUI)
DEFINE_VIEW(OriginGroupTab)
DEFINE_VIEW(OriginSelectWindow)

static int highestOffered() {
    // Adding 1 after the minimum gives the level after MaxLevel(), capped at MaxDataID(): with 100
    // levels, 30 gives 31 and 100 stays 100.
    const OriginManager& tree = *OriginManager::Instance;
    return std::min(tree.MaxLevel(), tree.MaxDataID() - 1) + 1;
}

void OriginSelectUI::OnShow(const int& level) {
    constexpr int levelText = 410628;
    const OriginManager& tree = *OriginManager::Instance;
    mLabLevel->setText(LanguageManager::GetLanguage(levelText, level));
    mLabStar->setText(OriginStarText(tree.GetLevelStar(level), OriginManager::starsInLevel));
    mLabLock->setActive(!tree.CanCombat(level, 1));
    mTrDot->setActive(tree.HasRewardToReceive(level));
    mTrSelect->setActive(level == tree.NowLevel());
}

void OriginSelectUI::OnClickLevel() {
    GameUtils::PlaySound("click");
    if (actionClickLevel) actionClickLevel(Data());
}

void OriginGroupTab::Show(int first, int last) {
    constexpr int levelsText = 410745;
    int stars = 0;
    bool waits = false;
    // Both ends are included, and once one waiting reward is found the remaining levels are no
    // longer asked about theirs.
    for (int level = first; level <= last; ++level) {
        stars += OriginManager::Instance->GetLevelStar(level);
        waits = waits || OriginManager::Instance->HasRewardToReceive(level);
    }
    mLabName->setText(engine::join(first, "-", last, LanguageManager::GetLanguage(levelsText)));
    mLabStar->setText(OriginStarText(stars, OriginSelectWindow::levelsInGroup * OriginManager::starsInLevel));
    mTrDot->setActive(waits);
}

void OriginGroupTab::OnClickGroup() {
    GameUtils::PlaySound("click");
    if (actionClick) actionClick();
}

// ---- the window

void OriginSelectWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    mScroll->WireCells<OriginSelectUI>(
        [this](OriginSelectUI& cell) { cell.actionClickLevel = [this](int level) { choose(level); }; });
    int group = 0;
    for (const auto& tab : mListBtn) {
        tab->SetInfo("anniu-hhsz2", "anniu-hhsz", engine::rgb(0xfae3aa), engine::rgb(0xd6d6d6));
        // The init-capture gives each tab its own zero-based index, in list order.
        tab->actionClick = [this, group = group++] {
            // exchange stores the tapped group and returns the old one, so tapping the listed
            // group again rebuilds nothing.
            if (std::exchange(nowType, group) != group) showGroup();
        };
    }
}

void OriginSelectWindow::OnOpenWindow() {
    const OriginManager& tree = *OriginManager::Instance;
    const int offered = highestOffered();
    // No tab is shown for a single group, so a group left from before must be reset here.
    if (offered <= levelsInGroup) nowType = 0;
    for (int group = 0; group < std::ssize(mListBtn); ++group) {
        const int first = group * levelsInGroup + 1, last = std::min(first + levelsInGroup - 1, tree.MaxDataID());
        OriginGroupTab& tab = *mListBtn[std::size_t(group)];
        // With 31 levels offered, the tabs starting at 1 and 26 show, and the one starting at 51
        // stays hidden.
        tab.object().setActive(offered > levelsInGroup && first <= offered);
        if (!tab.object().active()) continue;
        tab.Show(first, last);
        if (tree.NowLevel() >= first && tree.NowLevel() <= last) nowType = group;
    }
    showGroup();
}

void OriginSelectWindow::showGroup() {
    for (int group = 0; group < std::ssize(mListBtn); ++group)
        mListBtn[std::size_t(group)]->RefreshSelect(group == nowType);
    const int first = nowType * levelsInGroup + 1, last = std::min(highestOffered(), first + levelsInGroup - 1);
    std::vector<int> levels;
    // Highest level first: for the second group with 31 offered, the list runs from 31 down to 26.
    for (int level = last; level >= first; --level) levels.push_back(level);
    mScroll->ShowList(levels);
    const int now = OriginManager::Instance->NowLevel();
    // Aims one level above the current one, except at the group's last level, which has none above
    // it in the list.
    mScroll->MoveTo(now < last ? now + 1 : now);
}

void OriginSelectWindow::choose(int level) {
    constexpr int notOpen = 3168;
    // A locked level only brings up a notice; the window stays open and the callback does not run.
    if (!OriginManager::Instance->CanCombat(level, 1)) return GameNotice::ShowNotcie(notOpen);
    OriginManager::Instance->SelectLevel(level);
    // Runs after SelectLevel, so the opener already finds the new level in OriginManager.
    if (param_.callback) param_.callback();
    Close();
}

void OriginSelectWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
