// The kingdom's level beside the next one, and its price.
#pragma once
#include "ui/my_window.h"

namespace game {

class KingdomLevelUpWindow : public MyWindow, public ClosesWithAnswer {
public:
    DECLARE_VIEW(KingdomLevelUpWindow)
    UI_LIST(Label, mNowList, {9})
    UI_LIST(Label, mNextList, {9})
    UI(Label, mLabMoney)
    UI(Label, mLabGlory)
    UI_ON(OnClickLevelUp)
    UI_ON(OnClickClose)

    static bool CheckMayRise();  // the player's post may raise it, and there is a next level; else it says why not

    void OnRegisterEvent() override;
    void OnOpenWindow() override;
};

}  // namespace game
