#include "start/login/login_real_name_panel.h"

#include "start/login/login_window_ex.h"
#include "ui/notice/game_notice.h"

namespace game {

DEFINE_VIEW(LoginRealNamePanel)

void LoginRealNamePanel::PanelIn(bool back) {
    LoginMovePanel::PanelIn(back);
    hasServer();
}

void LoginRealNamePanel::OnClickOk() {
    click();
    const AccountInfo* account = accounts().GetCacheAccountData();
    if (!account) return;
    const auto checked = weak([this](AccountError error) {
        if (error != AccountError::NoError) return AccountErrorHandle::ShowError(error);
        accounts().RealIdCheckEnd();
        open(LoginPanelType::Main);
    });
    accounts().RealIdCheck(account->AccountName, name->text(), realId->text(), checked);
}

void LoginRealNamePanel::OnClickCancel() {
    constexpr int cantPlay = 138;
    GameNotice::ShowConfrimWindow(cantPlay, weak([this] { open(LoginPanelType::Main); }));
}

}  // namespace game
