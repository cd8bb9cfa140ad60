#include "start/login/login_account_info_panel.h"

#include "core/game_setting.h"
#include "engine/ui/controls.h"
#include "engine/ui/touch.h"
#include "start/login/login_window_ex.h"
#include "ui/notice/game_notice.h"

namespace game {

DEFINE_VIEW(LoginAccountInfoPanel)
DEFINE_VIEW(LoginLogOffConfirmPanel)
DEFINE_VIEW(LoginPswChangePanel)

void LoginAccountInfoPanel::PanelIn(bool back) {
    LoginMovePanel::PanelIn(back);
    const AccountInfo* account = accounts().GetCacheAccountData();
    const bool canBind = account && !account->bPhoneBind;
    idLabel->setText(account ? account->AccountName : "");
    bindPhoneBtn->setGrey(!canBind);
    bindPhoneBtn->setEnabled(canBind);
    if (auto* effect = bindPhoneBtn->object().get<engine::ui::ButtonScale>()) effect->setEnabled(canBind);
}

void LoginAccountInfoPanel::RefreshIosUI() {
    trBtnLogOff->setActive(true);
    sprAccountBG->setWidth(int(widthBGIos));
}

void LoginAccountInfoPanel::OnClickBindPhone() {
    click();
    mWnd->IsBindingPhone = true;
    open(LoginPanelType::PhoneBind);
}
void LoginAccountInfoPanel::OnClickPassword() {
    click();
    open(LoginPanelType::Password);
}
void LoginAccountInfoPanel::OnClickLogOff() {
    click();
    open(LoginPanelType::LogOff);
}
void LoginAccountInfoPanel::OnClickLogout() {
    click();
    mWnd->JumpToPanel(LoginPanelType::First);
}

// ---- deletion

void LoginLogOffConfirmPanel::PanelIn(bool back) {
    LoginMovePanel::PanelIn(back);
    trBack->setActive(false);
    trQudaoBack->setActive(true);
}
void LoginLogOffConfirmPanel::OnClickQudaoBack() {
    click();
    mWnd->JumpToPanel(LoginPanelType::Main);
}

void LoginLogOffConfirmPanel::OnClickConfirm() {
    click();
    constexpr int differ = 25, accepted = 3366, refused = 31;
    const std::string password = typed(*input);
    if (password.empty() || password != typed(*input2)) return GameNotice::ShowNotcie(differ);
    if (GameSetting::GAME_PLATFORM != GamePlatform::HUAWEI) return;
    const auto deleted = weak([this] {
        GameNotice::ShowNotcie(accepted);
        open(LoginPanelType::First);
    });
    accounts().ChannelLogOff(deleted, [](AccountError) { GameNotice::ShowNotcie(refused); });
}

// ---- password

void LoginPswChangePanel::OnClickConfirm() {
    click();
    const auto changed = weak([this] {
        constexpr int passwordChanged = 70;
        GameNotice::ShowNotcie(passwordChanged);
        open(LoginPanelType::Main);
    });
    accounts().RequireChangePsw(typed(*mLastPsw), typed(*mPsw), typed(*mCheckPsw), changed,
                                AccountErrorHandle::ShowError);
}

}  // namespace game
