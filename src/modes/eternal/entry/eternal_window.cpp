#include "modes/eternal/entry/eternal_window.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "player/team_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalWindow)

void EternalWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

WndParam EternalWindow::GetPageParams() {
    return EternalPageParam{level, [this](int difficulty) { SetLevel(difficulty); }};
}

void EternalWindow::SetLevel(int difficulty) {
    if (TeamManager::Instance->EternalMaxPass() > 1) level = difficulty;
}

void EternalWindow::OnRefreshPage() {
    constexpr int textTitle = 6010, textRanking = 120;
    mLabName->object().setName("open");  // the tutorial waits for these names
    mLabName->setText(
        GetCurrPage() == EternalPageType::EternalCombat
            ? LanguageManager::GetLanguage(textTitle)
            : GameUtils::JoinWords(JoinTitle(textTitle, textRanking), "(" + Eternal::DifficultyName(level) + ")"));
    PlaceX(mShowTips, mLabName->object().localPosition().x + float(mLabName->width() + 43));
}

void EternalWindow::OnCloseWindow() {
    MyPageWindow::OnCloseWindow();
    mLabName->object().setName("--");
    if (RankManager::Instance) RankManager::Instance->ClearRankQueryData(ServerRankType::eternal);
}

void EternalWindow::ClickShowTips() {
    GameUtils::PlaySound("click");
    Eternal::ShowRules();
}

void EternalWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    mNowPage = int(EternalPageType::EternalCombat);
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
