#include "modes/vortal/vortal_war_window.h"

#include "content/language_manager.h"
#include "core/session.h"
#include "kit/currency/currency_window.h"
#include "modes/vortal/vortal_war_end_window.h"
#include "modes/vortal/vortal_war_manager.h"
#include "net/network_manager.h"
#include "schema/vortal.wire.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(VortalWarWindow)

static bool isOnSeekTab(VortalWarPageType page) {
    return page == VortalWarPageType::VortalWarSeek || page == VortalWarPageType::VortalWarWait;
}

static VortalWarPageType pageOfSeason(VortalWarPageType page) {
    if (!isOnSeekTab(page)) return page;
    return VortalWarManager::SecondsToSeason() > 0 ? VortalWarPageType::VortalWarWait
                                                   : VortalWarPageType::VortalWarSeek;
}

void VortalWarWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void VortalWarWindow::OnSetWndParamList(const WndParam& param) { turnTo(pageOfSeason(param.as<Param>())); }
void VortalWarWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::OnlyMoney); }

void VortalWarWindow::OnOpenWindow() {
    MyPageWindow::OnOpenWindow();
    VortalWarManager::Instance->RefreshDot();
    showReports();
}

void VortalWarWindow::OnRegisterEvent() {
    VortalWarManager& war = *VortalWarManager::Instance;
    music_.Start();
    whileOpen += war.actionQuerySeek.add([this] {
        if (GetCurrPage() == VortalWarPageType::VortalWarWait && turnTo(pageOfSeason(GetCurrPage()))) RefreshPage();
    });
    whileOpen += war.actionShowReport.add([this, &war] {
        showReports();
        if (!war.NowInBattleTeam() || IsUnderWay<NFMsg::VortalSeekQueryReq>()) return;
        war.ForgetQueries();  // a lost line may have kept one of the three results
        war.VortalSeekQuery();
    });
    whileOpen += war.actionBattleEnd.add([&war] {
        if (war.IsChallengeComplete()) war.VortalSeekQuery();
    });
}

void VortalWarWindow::OnUnRegisterEvent() {
    MyPageWindow::OnUnRegisterEvent();
    music_.Stop();
}

// An end window that is open comes to the new reports by itself.
void VortalWarWindow::showReports() {
    UIManager& windows = *UIManager::Instance();
    if (VortalWarManager::Instance->BattleReportCount() > 0 && !windows.IsOpen<VortalWarEndWindow>())
        windows.OpenWindow<VortalWarEndWindow>();
}

bool VortalWarWindow::turnTo(VortalWarPageType page) {
    if (page == GetCurrPage()) return false;
    mNowPage = int(page);
    return true;
}

void VortalWarWindow::OnClickChangePage(Node& button) {
    GameUtils::PlaySound("page");
    const auto page = VortalWarPageType(TouchListener::of(button).param<int>(mNowPage));
    if (isOnSeekTab(page) && isOnSeekTab(GetCurrPage())) return;
    if (turnTo(pageOfSeason(page))) RefreshPage();
}

void VortalWarWindow::OnRefreshPage() {
    constexpr int firstTitle = 410265;  // those of the other tabs follow
    constexpr float gap = 40;
    const bool seeking = isOnSeekTab(GetCurrPage());
    mSeekTab->RefreshSelect(seeking);
    mLabName->setText(LanguageManager::GetLanguage(firstTitle + (seeking ? 0 : mNowPage)));
    PlaceX(mTraTips, mLabName->object().localPosition().x + float(mLabName->width()) + gap);
}

void VortalWarWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    VortalWarManager::Instance->ForgetQueries();
    UIManager::Instance()->CloseWindow(this, true);
}

void VortalWarWindow::OnClickTips() {
    constexpr int title = 410258, rules = 410255;
    ShowHelp(title, rules);
}

// ---- VortalWarWaitPage

DEFINE_VIEW(VortalWarWaitPage)

void VortalWarWaitPage::OnOpenPage() { isInCD = ShowCountdown(mLabTime, VortalWarManager::SecondsToSeason()); }

void VortalWarWaitPage::OnUpdate() {
    if (!isInCD || !Session::isUpdateFrame) return;
    isInCD = ShowCountdown(mLabTime, VortalWarManager::SecondsToSeason());
    if (!isInCD) VortalWarManager::Instance->VortalSeekQuery();  // at its answer the window turns the page
}

}  // namespace game
