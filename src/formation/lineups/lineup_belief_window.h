// The one choice of a career for the newcomer's career tasks: what its lineup gives, and which heroes come with it.
#pragma once
#include "formation/lineups/lineup_cells.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class LineupBeliefWindow : public MyWindow, public NoticeWnd, public ClosesWithAnswer {
public:
    DECLARE_VIEW(LineupBeliefWindow)
    UI(BetterScrollView, mScroll, ui::cell<LineupBeliefUI>())
    UI(Label, mLabLevel)
    UI(Sprite, mSprIcon)
    UI(Label, mLabDes)
    UI(ScrollView, mScrollDes)
    UI_LIST(Label, labInfos)
    UI(Sprite, mSprPartner)
    UI(Sprite, mSprRare)
    UI_LIST(Sprite, mPartnerList)
    UI_LIST(Sprite, mRareList)
    UI(Label, mLabNeedLevel)
    UI(Sprite, mTrBtn)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void Refresh();
    LineupPtr career_;
};

}  // namespace game
