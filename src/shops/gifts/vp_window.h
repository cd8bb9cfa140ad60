// Free stamina, at a few hours of each day.
#pragma once
#include "ui/my_window.h"

namespace game {

class VPWindow : public MyWindow {
public:
    DECLARE_VIEW(VPWindow)
    UI(Label, mLabVP)
    UI(Label, mLabDes)
    UI(Label, mLabCount)
    UI(Sprite, mSprCount)  // behind it
    UI(Node, mTrBtn)
    UI(Node, mTrRecived)
    UI_ON(OnClickReceive)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::MaskWnd); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void RefreshUI();
};

}  // namespace game
