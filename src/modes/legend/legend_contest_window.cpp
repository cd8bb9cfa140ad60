#include "modes/legend/legend_contest_window.h"

#include "content/language_manager.h"
#include "kit/currency/currency_window.h"
#include "modes/legend/legend_contest_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(LegendContestWindow)

void LegendContestWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
    rawTipPosX = trTip->localPosition().x;
}

void LegendContestWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Arena); }

void LegendContestWindow::OnRegisterEvent() {
    whileOpen += LegendContestManager::Instance->OnRefreshCombat.add([this] {
        if (showsFinals_ != LegendContestManager::Instance->IsFinal) RefreshPage();
    });
}

void LegendContestWindow::OnOpenWindow() {
    MyPageWindow::OnOpenWindow();
    // The day decides between the contest and its finals. Whoever opens the window has just asked.
    if (IsRecovery()) LegendContestManager::Instance->QueryLegendContest();
}

int LegendContestWindow::title() const {
    constexpr int contest = 65220, finals = 65221, history = 65222, ranking = 65223;
    switch (GetCurrPage()) {
        case LegendContestPageType::LegendContestCombat: break;
        case LegendContestPageType::LegendContestHistory: return history;
        case LegendContestPageType::LegendContestRank: return ranking;
    }
    return LegendContestManager::Instance->IsFinal ? finals : contest;
}

void LegendContestWindow::OnRefreshPage() {
    showsFinals_ = LegendContestManager::Instance->IsFinal;
    labLeftTop->setText(LanguageManager::GetLanguage(title()));
    trTip->setActive(GetCurrPage() == LegendContestPageType::LegendContestCombat);
    PlaceX(trTip, rawTipPosX + float(labLeftTop->width()));
}

void LegendContestWindow::OnClickClose() { UIManager::Instance()->CloseWindow(this, true); }

void LegendContestWindow::OnClickDetails() {
    constexpr int contest = 410820, rules = 410821;
    ShowHelp(contest, rules);
}

}  // namespace game
