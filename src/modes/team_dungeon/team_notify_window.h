// The pop-up by which a member calls the player to fight.
#pragma once
#include "ui/my_window.h"

namespace game {

class TeamNotifyWindow : public MyWindow {
public:
    DECLARE_VIEW(TeamNotifyWindow)
    UI(Node, parent)
    UI_ON(OnClickChallenge)
    UI_ON(OnClickCancel)

    void OnOpenWindow() override;
    void OnCloseWindow() override;
};

}  // namespace game
