// A new password for a player who has forgotten his, by a code to his phone.
#pragma once
#include "start/login/login_panel_base.h"

namespace game {

class LoginRetrievePanel : public LoginMovePanel {
public:
    PANEL(LoginRetrievePanel, RetrieveAccount)
    UI(Button, codeButton)
    UI(Label, btnLabel)
    UI(Input, mPhone)
    UI(Input, mCode)
    UI(Input, mPsw)
    UI(Input, mCheckPsw)
    UI_ON(OnClickCode)
    UI_ON(OnClickConfirm)
    void PanelIn(bool back) override;
    void onUpdate() override;

private:
    void enableCode(bool enabled);
    double mLastSendTime = 0;  // real time; 0: no code is under way
};

}  // namespace game
