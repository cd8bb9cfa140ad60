// Signs the kingdom up for the war, and tells when it will be matched.
#pragma once
#include "ui/countdown.h"
#include "ui/my_page.h"

namespace game {

class KingdomWarSignPage : public MyPage {
public:
    DECLARE_VIEW(KingdomWarSignPage)
    UI(Label, mLabDes)
    UI(Label, mLabMoney)
    UI(Label, mLabBtn)
    UI(Sprite, mSprBtn)
    UI(TouchArea, mBox)
    UI_ON(OnClickSign)

    void OnRegisterEvent() override;
    void OnOpenPage() override { RefreshUI(); }
    void OnUpdate() override;

private:
    void RefreshUI(), showTimeLeft();
    Countdown match_;
};

}  // namespace game
