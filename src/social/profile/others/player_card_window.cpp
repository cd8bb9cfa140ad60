#include "social/profile/others/player_card_window.h"

#include "figures/preview_utils.h"
#include "player/other_players.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PlayerCardWindow)

void PlayerCardWindow::Open(const Param& card) {
    if (card.id > 0) UIManager::Instance()->OpenWindowByParam<PlayerCardWindow>(card);
}

void PlayerCardWindow::OnRegisterEvent() { PreviewUtils::Instance().WindowActiveLight(*this, true); }

void PlayerCardWindow::OnUnRegisterEvent() {
    mCard->Recycle();
    PreviewUtils::Instance().WindowActiveLight(*this, false);
}

void PlayerCardWindow::OnClickCheckArenaFormation() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->otherPlayers->QueryPlayerArenaDefFormation(msg.id);
}

void PlayerCardWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
