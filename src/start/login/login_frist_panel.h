// The ways in, for a player who isn't signed in.
#pragma once
#include "account/outside/kplatform.h"
#include "start/login/login_panel_base.h"

namespace game {

class LoginFristPanel : public FullScreenPanel {
public:
    PANEL(LoginFristPanel, First)
    UI(Node, mTrBtn1)  // with a phone
    UI(Node, mTrBtn2)  // with the account of the store, or of the game
    UI(Node, mTrBtn3)  // as a guest
    UI(Node, mTrFaceBook)
    UI(Node, mTrGoogle)
    UI_ON(OnClickAccountRegist)
    UI_ON(OnClickPhoneRegist)
    UI_ON(OnClickGuestRegist)
    UI_ON(OnClickFacebook)
    UI_ON(OnClickGoogle)
    void PanelIn(bool back) override;

private:
    void signInWith(KPlatform::PlatformType type);
    void OnDoAuth(KPlatform::PlatformType type, KPlatform::ResponseState state, const KPlatform::AuthData& data);
};

}  // namespace game
