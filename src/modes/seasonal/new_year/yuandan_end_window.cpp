#include "modes/seasonal/new_year/yuandan_end_window.h"

#include "core/stage_type.h"
#include "modes/seasonal/new_year/yuandan_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(YuanDanEndWindow)

void YuanDanEndWindow::OnSetWndParamList(const WndParam& param) {
    msg = param.as<Param>().msg;
    callback = param.as<Param>().callback;
}

void YuanDanEndWindow::OnOpenWindow() {
    ShowResult(msg.win, msg.addjifen, msg.rewarditem);
    mLabHurtValue->setText(msg.hurtvalue);
}

void YuanDanEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    YuanDanManager::Instance->OpenYuanDanActivity();
    if (!GameUtils::IsBlockingClick()) Close();  // a result without its battle: the stage is the right one already
}

}  // namespace game
