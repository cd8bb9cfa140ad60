#include "modes/eternal/entry/eternal_notice_window.h"

#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalNoticeWindow)

void EternalNoticeWindow::OnOpenWindow() {
    labInfoUp->setText(param_.infoUp);
    labInfoDown->setText(param_.infoDown);
    mItemUI->SetFinalItemUI(param_.info, 0);
}

void EternalNoticeWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    if (param_.onClickOK) param_.onClickOK();
    Close();
}

void EternalNoticeWindow::OnClickCancel() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
