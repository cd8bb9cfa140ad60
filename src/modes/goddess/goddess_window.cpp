#include "modes/goddess/goddess_window.h"

#include "content/language_manager.h"
#include "kit/currency/currency_window.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr int goddessTowerText = 65283, goddessShopText = 65290, goddessRulesText = 65293, rankingText = 120;

}  // namespace

DEFINE_VIEW(GoddessWindow)

void GoddessWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void GoddessWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::GoddessPoint); }

void GoddessWindow::OnRefreshPage() {
    const GoddessPageType page = GetCurrPage();
    labLeftTop->setText(
        page == GoddessPageType::GoddessRank
            ? JoinTitle(goddessTowerText, rankingText)
            : LanguageManager::GetLanguage(page == GoddessPageType::GoddessShop ? goddessShopText : goddessTowerText));
}

void GoddessWindow::OnClickTips() { ShowHelp(goddessTowerText, goddessRulesText); }

void GoddessWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
