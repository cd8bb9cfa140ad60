/*
 * Runs the window shown before a normal run and keeps the one difficulty that its pages share. The
 * doors open it with a Param, which OnSetWndParamList turns into a page and a difficulty;
 * GetPageParams then hands that difficulty to a page together with a callback. When the page
 * reports the difficulty it shows, the callback reaches SetLevel, which stores it and redraws the
 * title.
 */
#include "modes/mercenary/lobby/mercenary_ready_window.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "doors/mercenary_lobby.h"
#include "figures/preview_utils.h"
#include "kit/currency/currency_window.h"
#include "model/rows.h"
#include "modes/mercenary/lobby/mercenary_select_window.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "player/team_manager.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "social/ranks/rank_manager.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(MercenaryReadyWindow)

void Door::OpenMercenaryReady(bool usenode) {
    UIManager::Instance()->OpenWindowByParam<MercenaryReadyWindow>({}, usenode);
}
void Door::OpenMercenaryStart(int difficulty) {
    // The number itself goes no further: 3 and 5 both ask for the remembered difficulty, while 0
    // asks for that of the player's runs.
    UIManager::Instance()->OpenWindowByParam<MercenaryReadyWindow>({.remembered = difficulty > 0}, true);
}
void Door::OpenMercenaryFate() {
    UIManager::Instance()->OpenWindowByParam<MercenaryReadyWindow>({.page = MercenaryPageType::MercenaryFate}, true);
}

static int difficultyOfThePlayersRuns() {
    constexpr int hardest = 7;
    const MercenaryManager& run = *MercenaryManager::Instance;
    // The manager's configID counts first, then LastConfig, and last the difficulty open to the
    // player, held to 7. Endless runs and configs of 1 or less fall through to that last case.
    if (!run.IsEndless && run.configID > 1) return run.configID;
    if (!run.IsEndless && run.LastConfig > 1) return run.LastConfig;
    return std::min(TeamManager::Instance->MercenaryLevel(), hardest);
}

void MercenaryReadyWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void MercenaryReadyWindow::OnSetWndParamList(const WndParam& param) {
    const Param& given = param.as<Param>();
    mNowPage = int(given.page);
    level = given.remembered ? GameSetting::MercenaryDefaultLevel(TeamManager::Instance->MercenaryLevel())
                             : difficultyOfThePlayersRuns();
}

WndParam MercenaryReadyWindow::GetPageParams() {
    // The page may narrow the level it is given, so the callback brings back the one it settled on
    // and the title follows it.
    return LobbyPageParams{.level = level, .callback = [this](int shown) { SetLevel(shown); }};
}

void MercenaryReadyWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Gcoin); }
void MercenaryReadyWindow::OnRegisterEvent() { PreviewUtils::Instance().WindowActiveLight(*this, true); }

// Turns off the light that OnRegisterEvent turned on; the two calls have to stay a pair.
void MercenaryReadyWindow::OnUnRegisterEvent() {
    MyPageWindow::OnUnRegisterEvent();
    PreviewUtils::Instance().WindowActiveLight(*this, false);
}

// The tutorial finds the title by these names.
void MercenaryReadyWindow::OnOpenWindow() {
    MyPageWindow::OnOpenWindow();
    mLabName->object().setName("open");
}

void MercenaryReadyWindow::OnCloseWindow() {
    MyPageWindow::OnCloseWindow();
    mLabName->object().setName("close");
    mNowPage = int(MercenaryPageType::MercenaryStart);
    RankManager::Instance->ClearRankQueryData(ServerRankType::mercenary);
}

void MercenaryReadyWindow::SetLevel(int difficulty) {
    level = difficulty;
    RefreshTitle();
}

void MercenaryReadyWindow::RefreshTitle() {
    constexpr int textBonds = 410741, textRanking = 120;
    const auto* data = row<MercenaryData>(level);
    // A level without a row leaves the name empty, so GetMercenaryName is not called with a null
    // row.
    const std::string name = data ? MercenaryManager::Instance->GetMercenaryName(data, false) : "";
    switch (GetCurrPage()) {
        case MercenaryPageType::MercenaryStart: return mLabName->setText(name);
        case MercenaryPageType::MercenaryFate:
            return mLabName->setText(
                GameUtils::WithNote(LanguageManager::GetLanguage(textBonds), LanguageManager::GetMercenaryHard(level)));
        case MercenaryPageType::MercenaryRank:
            return mLabName->setText(GameUtils::JoinWords(name, LanguageManager::GetLanguage(textRanking)));
    }
}

void MercenaryReadyWindow::OnClickClose() { MercenarySelectWindow::ReturnFrom(*this); }

}  // namespace game
