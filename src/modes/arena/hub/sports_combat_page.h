// The hub's carousel: a banner for each mode. A tap on the one in the middle enters it.
#pragma once
#include "modes/arena/hub/sports_window.h"
#include "ui/widgets/scroll_animation_list.h"

namespace game {

class SportsBtnUI : public ScrollCell<SportsType, UIScrollAnimationUI> {
public:
    DECLARE_VIEW(SportsBtnUI)
    UI(Node, mTrLabel)
    UI(Label, mLabName)
    UI(Label, mLabLevel)  // the level or the time at which it opens
    UI(Sprite, mSprLevelBk)
    UI(Node, mTrDot)
    UI_ON(OnClickBtn)

    void OnShow(const SportsType& mode) override;
    void onUpdate() override;

private:
    void showCountdown();
    void showHint(const std::string& text);  // empty: none

    std::int64_t cd = 0;  // the server time that it counts down to; 0: none
};

class SportsCombatPage : public MyPage {
public:
    DECLARE_VIEW(SportsCombatPage)
    UI(UIScrollAnimationList, mScroll, ui::cell<SportsBtnUI>())
    UI(Node, mTrFlag)  // over the one in the middle

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnRegisterEvent() override;
    void OnSetPageParams(const WndParam& params) override { callback = params.as<SportsWindow::ModeCentered>(); }

private:
    void OnRefreshCenter(UIScrollAnimationUI& button);

    SportsWindow::ModeCentered callback;
    Kept<int> centered_{this};
};

}  // namespace game
