// The competition's lobby: the player's standing, the open hours, and the search for an opponent.
#pragma once
#include "ui/countdown.h"
#include "ui/my_page.h"

namespace game {

class ChallengeCombatPage : public MyPage {
public:
    DECLARE_VIEW(ChallengeCombatPage)
    UI(Label, mLabData1)  // place
    UI(Label, mLabData2)  // points
    UI(Label, mLabData3)  // fights
    UI(Label, mLabData4)  // share of wins
    UI(Label, mLabLeftTime)
    UI(Label, mLabLeftCount)
    UI(Label, mLabWeekTime)
    UI(Label, mLabCombatCD)
    UI(Node, mTrAuto)
    UI_ON(OnClickMatch)
    UI_ON(OnClickArray)
    UI_ON(OnClickAutoBtn)
    UI_ON(OnClickTip)

    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnUpdate() override;

private:
    void RefreshUI();
    void showCountdowns();
    void searchByItself();
    bool search();  // false: the player is told why not, or asked for a formation

    bool canClick = false;   // the server has answered since the page opened
    bool hasAsked_ = false;  // the automatic mode has asked for a search that hasn't begun
    double nextShowNoticeTime = 0;
    Countdown week_;
};

}  // namespace game
