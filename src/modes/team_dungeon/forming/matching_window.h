// A window from which the server is asked to find a team. It closes when the player has one, or another.
#pragma once
#include "ui/my_window.h"

namespace game {

class MatchingWindow : public MyWindow {
public:
    using Self = MatchingWindow;
    UI(Node, mTraWait)
    UI(Label, mLabDian)       // the dots that grow meanwhile
    UI_ON(ClickColseWaitWnd)  // the request stands
    UI_ON(OnClickClose)

    void OnRegisterEvent() override;
    void OnCloseWindow() override;
    void OnUpdate() override;

protected:
    void StartMatching(int key);

private:
    float timer = 0;
};

}  // namespace game
