/*
 * Lists the heroes from GetDiePartnerList and hands the one picked to param_.chosen.
 */
#include "modes/eternal/map/eternal_select_partner_window.h"

#include "modes/eternal/eternal_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalSelectPartnerWindow)

void EternalSelectPartnerWindow::OnOpenWindow() { ShowHeroes(EternalManager::Instance->GetDiePartnerList()); }

void EternalSelectPartnerWindow::OnClickOK() {
    constexpr int noticeChooseFirst = 61;
    GameUtils::PlaySound("click");
    // Without a choice the window stays open, and the callback isn't called.
    if (!nowChangePartner) return GameNotice::ShowNotcie(noticeChooseFirst);
    if (param_.chosen) param_.chosen(*nowChangePartner);
    Close();
}

}  // namespace game
