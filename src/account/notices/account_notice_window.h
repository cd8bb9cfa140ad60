// Welcomes the player who has signed in: a banner that comes down, and goes again by itself.
#pragma once
#include "ui/my_window.h"

namespace game {

class AccountNoticeWindow : public MyWindow {
public:
    DECLARE_VIEW(AccountNoticeWindow)
    UI(Node, UIBase)
    UI(Label, uiLabel)

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override;
    void OnOpenWindow() override;

private:
    bool openBorad = false;  // the notice board was shown
};

}  // namespace game
