#include "modes/team_dungeon/team_copy_tab_window.h"

#include "content/language_manager.h"
#include "doors/social.h"
#include "doors/tavern.h"
#include "kit/currency/currency_window.h"
#include "player/team_manager.h"
#include "social/chat/chat_service.h"
#include "ui/motion/slide.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

void TeamCopyTabWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    PageWindowBase::OnInitWindow();
}

CurrencyType TeamCopyTabWindow::balances() const {
    return mNowPage == shopPage ? CurrencyType::TeamCopy : CurrencyType::TeamCopyThree;
}

void TeamCopyTabWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, balances()); }

void TeamCopyTabWindow::OnRegisterEvent() {
    mChat->Follow(whileOpen);
    whileOpen += TeamManager::Instance->actionRedDot.add([this] { OnRefreshDot(); });
}

void TeamCopyTabWindow::OnOpenWindow() {
    Chats().NowChatType = ChatType::teamcopy;
    RefreshPage();
    OnRefreshDot();
}

void TeamCopyTabWindow::OnRefreshDot() { mTraDot->setActive(TeamManager::Instance->GetDotShow(SecondTabDot())); }

void TeamCopyTabWindow::OnRefreshPage() {
    constexpr int shopTitle = 410425;
    const int title = mNowPage == shopPage ? shopTitle : mNowPage == 0 ? firstTitle.value : secondTitle.value;
    mLabName->setText(LanguageManager::GetLanguage(title));
    PlaceX(tipTrans, float(mLabName->width() + 135));
    if (auto* bar = UIManager::Instance()->FindWindow<CurrencyWindow>()) bar->SetType(balances());
}

void TeamCopyTabWindow::ClickCloseWindow() {
    GameUtils::PlaySound("click");
    mNowPage = 0;
    UIManager::Instance()->CloseWindow(this, true);
}

void TeamCopyTabWindow::ClickShowTips() {
    constexpr int rulesTitle = 410358, rulesText = 410359;
    GameUtils::PlaySound("click");
    if (mNowPage == shopPage) return Door::OpenContractTip(ContractTipType::TeamCopy);
    UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(rulesTitle, rulesText);
}

void TeamCopyTabWindow::ClickChat() {
    GameUtils::PlaySound("click");
    Door::OpenWorldChat();
}

}  // namespace game
