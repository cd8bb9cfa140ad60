// Redeems a gift code. What it is worth arrives like any other gain.
#pragma once
#include "ui/my_window.h"

namespace game {

class CdKeyWindow : public MyWindow {
public:
    DECLARE_VIEW(CdKeyWindow)
    UI(Label, mLabPlayerID)
    UI(Input, mInput)
    UI_ON(OnClickUse)
    UI_ON(OnClickClose)

    static void ExchangeClientCDKey(const std::string& code);
    void OnOpenWindow() override;
};

}  // namespace game
