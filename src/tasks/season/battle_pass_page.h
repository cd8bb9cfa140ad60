// The season's ladder of levels, with a free track and one for holders of the advanced pass.
#pragma once
#include "tasks/season/season_track.h"
#include "ui/items/final_item_ui.h"
#include "ui/sliding_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

enum class AttributeName;

class BattlePassLvCell : public ScrollCell<const BattlePassLvCellData*> {
public:
    DECLARE_VIEW(BattlePassLvCell)
    UI(Node, mTrLevel)
    UI(Label, mLabLevel)
    UI(Sprite, mSprLevelBk)
    UI(FinalItemUI, mFree)
    UI(FinalItemUI, mPaid)
    UI(FinalItemUI, mPaid2)
    UI(Node, mTrMaskFree)
    UI(Node, mTrMaskPaid)
    UI(Node, mTrMarkFree)  // received
    UI(Node, mTrMarkPaid)
    UI(Node, mTrMarkPaid2)
    UI(Node, mTrEnd)
    UI(FinalItemUI, mExceed)
    UI_ON(OnClickFree)
    UI_ON(OnClickPaid)
    UI_ON(OnClickMaskPaid)
    void OnInit() override;
    void OnShow(const BattlePassLvCellData* const& data) override;

private:
    void AdoptFree(), AdoptPaid();
    bool CheckReached() const, CheckPaid() const;  // false: the player was shown why not
};

class BattlePassPage : public SlidingPage {
public:
    DECLARE_VIEW(BattlePassPage)
    UI(BetterScrollView, mScroll, ui::cell<BattlePassLvCell>())
    UI(Label, mLabLevel)
    UI(Label, mLabExp)
    UI(Bar, mSliderExp)
    UI(Label, mLabTime)
    UI(Node, mTrLock)
    UI(Node, mTrBuyPass)
    UI(Node, mTrBuyLv)
    UI(Node, mTrReceiveAll)
    UI(Label, mLabMilestone)
    UI_LIST(FinalItemUI, mListMilestone, {3})  // free, advanced, advanced
    UI_ON(OnClickReceiveAll)
    UI_ON(OnClickBuyLv)
    UI_ON(OnClickBuyPass)
    UI_ON(OnClickTask)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnUpdate() override;

private:
    void OnAttribute(AttributeName name);
    void RefreshUI();
    void ShowMilestone(int index);
    void FollowStrip();
    void RefreshTime();

    std::vector<BattlePassLvCellData> cells_;
    int scrollLevel_ = 0, milestone_ = 0;  // places in the strip: of its left edge, and of the preview
    double nextCountdown_ = 0;
};

}  // namespace game
