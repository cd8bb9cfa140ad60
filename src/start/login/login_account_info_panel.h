// The account that is signed in: its phone, its password, its end.
#pragma once
#include "start/login/login_panel_base.h"

namespace game {

class LoginAccountInfoPanel : public LoginMovePanel {
public:
    PANEL(LoginAccountInfoPanel, AccountInfo)
    UI(Button, bindPhoneBtn)
    UI(Label, idLabel)
    UI(Node, trBtnLogOff)
    UI(Sprite, sprAccountBG)
    UI_VALUE(float, widthBGIos, 450)
    UI_ON(OnClickBindPhone)
    UI_ON(OnClickPassword)
    UI_ON(OnClickLogOff)
    UI_ON(OnClickLogout)
    void PanelIn(bool back) override;
    void RefreshIosUI();  // with room for the deletion
};

// Asks for the password twice before the account is deleted.
class LoginLogOffConfirmPanel : public LoginMovePanel {
public:
    PANEL(LoginLogOffConfirmPanel, LogOff)
    UI(Input, input)
    UI(Input, input2)
    UI(Node, trBack)
    UI(Node, trQudaoBack)  // qudao: the store, where the way back leads to the main panel
    UI_ON(OnClickConfirm)
    UI_ON(OnClickQudaoBack)
    void PanelIn(bool back) override;
};

class LoginPswChangePanel : public LoginMovePanel {
public:
    PANEL(LoginPswChangePanel, Password)
    UI(Input, mLastPsw)
    UI(Input, mPsw)
    UI(Input, mCheckPsw)
    UI_ON(OnClickConfirm)
};

}  // namespace game
