// Signs in with a name and a password, typed or remembered; and makes new accounts.
#pragma once
#include "start/login/login_panel_base.h"

namespace game {

// One remembered name in the list below the name.
class LoginNameUI : public engine::ui::View {
public:
    DECLARE_VIEW(LoginNameUI)
    UI(Label, labName)
    UI_ON(OnClickName)
    UI_ON(OnClickDelete)
    Shape shape() const override { return Shape::Cell; }
};

class LoginAccountPanel : public LoginMovePanel {
public:
    PANEL(LoginAccountPanel, Account)
    UI(Input, nameInput)
    UI(Input, pwdInput)
    UI(Node, popUp)  // the remembered names
    UI(Grid, popUpGrid)
    UI(Toggle, pswToggle)  // shows the password
    UI_EVENT(change, OnNameChange, const std::string&)
    UI_EVENT(change, OnPswChange, const std::string&)
    UI_EVENT(change, OnPswToggle, bool)
    UI_ON(OnClickPopUp)
    UI_ON(OnClickLogin)
    UI_ON(OnClickForget)
    UI_ON(OnClickRegist)
    void PanelIn(bool back) override;
    void choose(const std::string& name);
    void forget(const std::string& name);

private:
    void fill();
    void followName();
    void lockPsw(const std::string& guestPsw);
    void unlockPsw();
    void refreshColors();
    std::vector<Handle<LoginNameUI>> names_;
    bool bGuestPswLock = false;  // a guest's password is shown, which nobody can type
};

class LoginAccountRegPanel : public LoginMovePanel {
public:
    PANEL(LoginAccountRegPanel, AccountRegist)
    UI(Input, mAccountName)
    UI(Input, mPsw)
    UI(Input, mCheckPsw)
    UI_ON(OnClickRegist)
};

}  // namespace game
