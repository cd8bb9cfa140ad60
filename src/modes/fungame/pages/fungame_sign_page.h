// Before the player has signed up: what the event is, and when.
#pragma once
#include "ui/my_page.h"

namespace game {

// The player's rank, points, fights and wins. The combat page shows it too.
class FunGameStandingUI : public engine::ui::View {
public:
    DECLARE_VIEW(FunGameStandingUI)
    UI(Label, mLabRank)
    UI(Label, mLabPoint)
    UI(Label, mLabWinCount)  // all his fights
    UI(Label, mLabWinRate)
    UI(Sprite, mSprTier)
    void Refresh();
};

class FunGameSignPage : public MyPage {
public:
    DECLARE_VIEW(FunGameSignPage)
    UI(FunGameStandingUI, mStanding)
    UI(Label, mLabTime)
    UI(Label, mLabLevel)
    UI(Node, mLabDDD)  // said on the first day only
    UI_ON(OnClickSign)

    void OnRegisterEvent() override;
    void OnOpenPage() override;
};

}  // namespace game
