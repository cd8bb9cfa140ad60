// A guest plays without an account of his own, and may link what he has reached to one.
#pragma once
#include "start/login/login_panel_base.h"

namespace game {

// Right after the first sign-in as a guest.
class LoginGuestNoticePanel : public LoginMovePanel {
public:
    PANEL(LoginGuestNoticePanel, GuestNotice)
    UI_ON(OnClickBind)
    UI_ON(OnClickNext)
    void PanelIn(bool back) override;
};

class LoginGuestPanel : public LoginMovePanel {
public:
    PANEL(LoginGuestPanel, Guest)
    UI(Label, account)
    UI_ON(OnClickPhoneBind)
    UI_ON(OnClickAccountBind)
    UI_ON(OnClickLogout)
    void PanelIn(bool back) override;
};

class LoginAccountBindPanel : public LoginMovePanel {
public:
    PANEL(LoginAccountBindPanel, AccountBind)
    UI(Input, account)
    UI(Input, psw)
    UI_ON(OnClickOk)

private:
    void bind(const std::string& name, const std::string& password);
    void bindToNew();  // the next account takes the guest over
};

}  // namespace game
