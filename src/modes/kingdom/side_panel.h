// A window that slides in from the left, and leaves at a tap anywhere else. An heir's layout is "like" SidePanelWindow,
// with its content "into" mTrLeft.
#pragma once
#include "ui/my_window.h"

namespace game {

class SidePanelWindow : public MyWindow {
public:
    using Self = SidePanelWindow;
    UI(Node, mWdLeft)
    UI(Node, mTrLeft)
    UI_ON(OnClickClose)

    // An heir that overrides these calls them too.
    Node* LeftWidget() const override { return mWdLeft; }
    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

protected:
    void Leave();  // slides out, and closes then
};

}  // namespace game
