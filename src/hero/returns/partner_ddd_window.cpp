#include "hero/returns/partner_ddd_window.h"

#include "engine/base/log.h"
#include "hero/returns/partner_divert_window.h"
#include "model/hero/partner_info.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerDDDWindow)

void PartnerDDDWindow::OnOpenWindow() {
    if (!param_.from || !param_.to) return;
    GameUtils::RefreshFinalItemUI(*this, mGrid, GrowthTransfer::Returns(*param_.from, *param_.to), cells, 1);
    mScroll->reset();
    const int items = TeamManager::Instance->GetItemCountByConfigID(PartnerDivertWindow::transfer);
    mLabCost->setText(engine::join(items, "/1"));
}

void PartnerDDDWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    if (!param_.from || !param_.to) return;
    TeamManager::Instance->requests->PartnerDivert(param_.from->id, param_.to->id);
    GameNotice::HoldToastsForAnswer();
    Close();
}
void PartnerDDDWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
