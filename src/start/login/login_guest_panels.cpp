#include "start/login/login_guest_panels.h"

#include "start/login/login_window_ex.h"
#include "ui/notice/game_notice.h"

namespace game {

DEFINE_VIEW(LoginGuestNoticePanel)
DEFINE_VIEW(LoginGuestPanel)
DEFINE_VIEW(LoginAccountBindPanel)

void LoginGuestNoticePanel::PanelIn(bool back) {
    LoginMovePanel::PanelIn(back);
    hasServer();
}
void LoginGuestNoticePanel::OnClickBind() {
    click();
    open(LoginPanelType::Guest);
}
void LoginGuestNoticePanel::OnClickNext() {
    click();
    if (hasServer()) mWnd->DoGameLogin();
}

void LoginGuestPanel::PanelIn(bool back) {
    LoginMovePanel::PanelIn(back);
    const AccountInfo* current = accounts().GetCacheAccountData();
    account->setText(current ? current->AccountName : "");
}
void LoginGuestPanel::OnClickPhoneBind() {
    click();
    mWnd->IsBindingPhone = false;
    open(LoginPanelType::PhoneBind);
}
void LoginGuestPanel::OnClickAccountBind() {
    click();
    open(LoginPanelType::AccountBind);
}
void LoginGuestPanel::OnClickLogout() {
    click();
    mWnd->JumpToPanel(LoginPanelType::First);
}

void LoginAccountBindPanel::OnClickOk() {
    click();
    const std::string name = typed(*account), password = typed(*psw);
    accounts().ServerCheckAccount(name, weak([this, name, password](AccountError error) {
                                      if (error == AccountError::Account_Name_Used) return bind(name, password);
                                      if (error != AccountError::NoError) return AccountErrorHandle::ShowError(error);
                                      bindToNew();
                                      constexpr int nameIsFree = 40;
                                      GameNotice::ShowNotcie(nameIsFree);
                                  }));
}

void LoginAccountBindPanel::bind(const std::string& name, const std::string& password) {
    const AccountInfo* guest = accounts().GetCacheAccountData();
    if (!guest) return;
    const auto failed = weak([this](AccountError error) {
        constexpr int createInstead = 34;
        if (error == AccountError::Server_NotMatch)
            GameNotice::ShowConfrimWindow(createInstead, weak([this] { bindToNew(); }));
        else
            AccountErrorHandle::ShowError(error);
    });
    accounts().RequireGuestBind(name, password, guest->AccountName, false, weak([this] { enter(); }), failed);
}

void LoginAccountBindPanel::bindToNew() {
    if (const AccountInfo* guest = accounts().GetCacheAccountData()) mWnd->SetAccountBind(guest->AccountName);
    open(LoginPanelType::AccountRegist);
}

}  // namespace game
