// Asks the player to accept the agreement and the privacy policy, before anything else and at the sign-in.
#pragma once
#include "ui/my_window.h"

namespace game {

class ConfirmProtocolWindow : public MyWindow {
public:
    DECLARE_VIEW(ConfirmProtocolWindow)
    UI_LIST(Label, mLabList, {5})  // the title, and four texts one below the other
    UI(Sprite, mSpr)               // as high as the texts
    UI(TouchArea, mBox)            // drags them
    UI(ScrollView, scrollContent)
    UI(Label, mLabOk)
    UI(Label, mLabCancel)
    UI_ON(OnClickProtocol)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnOpenWindow() override;
    void OnRegisterEvent() override;

private:
    void OnQueryPrivacyPolicy(const std::vector<std::string>& texts);
    void RefreshProtocolContent();
    void show(const std::vector<std::string>& blocks);
    void accept();
    bool readPrivacy_ = false;              // the second page was shown, on the channel that has one
    std::vector<std::string> protocolStr_;  // its texts
};

}  // namespace game
