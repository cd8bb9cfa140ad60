// The task window's page of practice fights, a level at a time.
#pragma once
#include "tasks/lessons/lessons.h"
#include "ui/sliding_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class TeachItemUI : public ScrollCell<TeachTaskInfo> {
public:
    DECLARE_VIEW(TeachItemUI)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Label, mLabRewardCount)  // money
    UI(Label, mLabRewardGold)
    UI(Sprite, mSprBtn)
    UI(Node, mTraYiTongGuan)  // passed
    UI(Node, mTraWeiKaiQi)    // not open yet
    UI(Node, mTraShiFan)      // the demonstration
    UI(Node, mTraBlackMask)
    UI_ON(OnClickFight)
    UI_ON(OnClickVideo)
    void OnShow(const TeachTaskInfo& lesson) override;
};

class TeachTaskPage : public SlidingPage {
public:
    DECLARE_VIEW(TeachTaskPage)
    UI_LIST(SimpleBtn, mListBtn, {3})  // levels, from 1
    UI(BetterScrollView, mScrollTeach, ui::cell<TeachItemUI>())

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void chooseLevel(int level);
    void RefreshLeftPage();
    Kept<int> mLevel{this, 1};
};

}  // namespace game
