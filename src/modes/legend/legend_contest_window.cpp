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
