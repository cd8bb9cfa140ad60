/*
 * Frames the pages shown before an endless run and passes them the parameter that marks the lobby
 * as endless. The base class handles the pages themselves, so the overrides that extend its steps
 * must keep calling it. The preview light is switched on when events are registered and off when
 * they are unregistered, which keeps the two calls paired.
 */
#include "modes/mercenary/endless/mercenary_endless_window.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "doors/mercenary_lobby.h"
#include "figures/preview_utils.h"
#include "kit/currency/currency_window.h"
#include "modes/mercenary/lobby/mercenary_ready_window.h"
#include "modes/mercenary/lobby/mercenary_select_window.h"
#include "social/ranks/rank_manager.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(MercenaryEndlessWindow)

void Door::OpenMercenaryEndless() { UIManager::Instance()->OpenWindow<MercenaryEndlessWindow>(true); }

void MercenaryEndlessWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

WndParam MercenaryEndlessWindow::GetPageParams() { return LobbyPageParams{.isEndless = true}; }
void MercenaryEndlessWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Gcoin); }
void MercenaryEndlessWindow::OnRegisterEvent() { PreviewUtils::Instance().WindowActiveLight(*this, true); }

void MercenaryEndlessWindow::OnUnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    MyPageWindow::OnUnRegisterEvent();
}

void MercenaryEndlessWindow::OnCloseWindow() {
    // Drops the ranking data held from earlier queries, so that it doesn't outlast the window.
    RankManager::Instance->ClearRankQueryData(ServerRankType::mercenary);
    MyPageWindow::OnCloseWindow();
}

void MercenaryEndlessWindow::OnRefreshPage() {
    constexpr int textRun = 47001, textEndless = 410073;
    // The skill page carries the plain name of the run; the others add the endless note to it.
    const bool ofAllRuns = GetCurrPage() == MercenaryEndPageType::MercenarySkill;
    const std::string run = LanguageManager::GetLanguage(textRun);
    mLabName->setText(ofAllRuns ? run : GameUtils::WithNote(run, LanguageManager::GetLanguage(textEndless)));
}

void MercenaryEndlessWindow::OnClickClose() { MercenarySelectWindow::ReturnFrom(*this); }

}  // namespace game
