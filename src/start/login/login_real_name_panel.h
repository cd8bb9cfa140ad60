// Asks for name and identity card, where the law wants to know who plays.
#pragma once
#include "start/login/login_panel_base.h"

namespace game {

class LoginRealNamePanel : public LoginMovePanel {
public:
    PANEL(LoginRealNamePanel, RealIDCheck)
    UI(Input, name)
    UI(Input, realId)
    UI_ON(OnClickOk)
    UI_ON(OnClickCancel)
    void PanelIn(bool back) override;
};

}  // namespace game
