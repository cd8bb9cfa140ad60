/*
 * Runs the tabbed window of the arena and decides which page its first tab stands for. FirstPage
 * reads the manager's state, and the opening, each update, the manager's query event and a click
 * on the first tab all go through it. Pages change by setting mNowPage and then calling
 * RefreshPage, which leads to the title and tabs being redrawn.
 */
#include "modes/fungame/fungame_window.h"

#include "content/language_manager.h"
#include "figures/preview_utils.h"
#include "kit/currency/currency_window.h"
#include "modes/fungame/fungame_manager.h"
#include "player/team_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/help.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FunGameWindow)

FunGamePageType FunGameWindow::FirstPage() {
    const FunGameManager& arena = *FunGameManager::Instance;
    // The end is tested before the sign-up, so a player who has signed up still gets the points
    // once the arena is over.
    return arena.IsEnd()  ? FunGamePageType::FunGamePoint
           : arena.IsSign ? FunGamePageType::FunGameCombat
                          : FunGamePageType::FunGameSign;
}

bool FunGameWindow::isOnFirstTab() const {
    return GetCurrPage() == FunGamePageType::FunGameCombat || GetCurrPage() == FunGamePageType::FunGameSign;
}

void FunGameWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::OnlyMoney); }

void FunGameWindow::OnRegisterEvent() {
    music_.Start();
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    whileOpen += FunGameManager::Instance->actionFunGameQuery.add([this] {
        if (isOnFirstTab()) switchTo(FirstPage());
    });
}

void FunGameWindow::OnUnRegisterEvent() {
    MyPageWindow::OnUnRegisterEvent();
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    music_.Stop();
}

void FunGameWindow::OnOpenWindow() {
    // Set directly, since switchTo would skip the refresh if the page stayed the same.
    if (isOnFirstTab()) mNowPage = int(FirstPage());
    RefreshPage();
    FunGameManager::Instance->FunGameQuery();
}

void FunGameWindow::OnUpdate() {
    MyPageWindow::OnUpdate();
    if (isOnFirstTab()) switchTo(FirstPage());  // it may have ended
}

void FunGameWindow::switchTo(FunGamePageType page) {
    // OnUpdate comes through here all the time; without this return it would rebuild the page on
    // each update.
    if (page == GetCurrPage()) return;
    mNowPage = int(page);
    RefreshPage();
}

void FunGameWindow::OnClickChangePage(Node& button) {
    GameUtils::PlaySound("page");
    const auto page = FunGamePageType(TouchListener::of(button).param<int>(mNowPage));
    // FunGameCombat stands for the whole first tab: before the sign-up, a click on it leads to
    // FunGameSign.
    switchTo(page == FunGamePageType::FunGameCombat ? FirstPage() : page);
}

void FunGameWindow::OnRefreshPage() {
    // Indexed by mNowPage. The zeros at 0 and 4 aren't read, because those two pages show the
    // plain title.
    constexpr int arenaText = 410777, suffixes[] = {0, 410785, 168, 120, 0};
    SimpleBtn& first = *mListSimpleBtnUI.at(0);
    first.object().setActive(!FunGameManager::Instance->IsEnd());
    first.RefreshSelect(isOnFirstTab());
    mGridTabs->layout();
    mLabName->setText(isOnFirstTab() ? LanguageManager::GetLanguage(arenaText)
                                     : JoinTitle(arenaText, suffixes[mNowPage]));
    // Has to follow setText, as the place depends on the width of the new title.
    PlaceX(mTrTip, float(mLabName->width() + 129));
}

void FunGameWindow::OnClickTip() { ShowHelp(410791, 410792); }

void FunGameWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->ChangeStage(StageType::TownStage);
    RankManager::Instance->ClearRankQueryData(ServerRankType::FunGame);
}

}  // namespace game
