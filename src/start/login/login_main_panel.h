// The hub of a player who is signed in: the server, the start, the account.
#pragma once
#include "core/event_bus.h"
#include "start/login/login_panel_base.h"

namespace game {

class LoginMainPanel : public FullScreenPanel {
public:
    PANEL(LoginMainPanel, Main)
    UI(Node, mWidgetTopRight)
    UI(Node, mTrOutBtn)  // another account
    UI(Label, mTrOutBtnLabel)
    UI(Node, mTrAcount)
    UI(Node, mTrKefu)  // kefu: customer service
    UI(Node, trDotSupport)
    UI(Node, trLogOffBtn)  // deletes the account
    UI(Label, serverLabel)
    UI(Label, accountLabel)
    UI(Node, mTogProtect)  // consent given
    UI(Label, mLabProtect)
    UI_ON(OnClickProtocol1)
    UI_ON(OnClickProtocol2)
    UI_ON(OnClickMessage)
    UI_ON(OnClickService)
    UI_ON(OnServiceChange)
    UI_ON(OnClickLogout)
    UI_ON(OnClickLogOff)
    void PanelIn(bool back) override;
    void PanelOut(bool back) override;
    void RefreshProtocol();

private:
    void signOut();
    EventListener mEventListener;
};

}  // namespace game
