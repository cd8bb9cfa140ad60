// All lineups with their levels: what each gives, what its next level would, and raising it.
#pragma once
#include "formation/lineups/lineup_cells.h"
#include "kit/lineups/grade_descriptions.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class LineupWindow : public GradesWindow {
public:
    DECLARE_VIEW(LineupWindow)
    UI(Node, mWdLeftTop)
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(BetterScrollView, mScroll, ui::cell<LineupUI>())
    UI_LIST(SimpleBtn, mBtns, {2})  // careers, races

    UI(Node, trItemTip)
    UI(Sprite, mSprIcon)
    UI(Label, mLabLevel)
    UI(Label, mLabDes)
    UI(Node, mTrShowLevel)
    UI(Sprite, sprNextLv)
    UI(Label, labNextLv)
    UI(Sprite, sprDesListBg)
    UI(Node, trProperty)
    UI(ScrollView, mScrollDes)
    UI(Node, trProgressedProperty)
    UI(ScrollView, scrollProgressed)

    UI(Node, trMat)
    UI_LIST(FinalItemUI, items)
    UI(Label, mLabGold)
    UI(Label, mLabCondition)
    UI_LIST(Node, trListUpGroup, {1})
    UI(Label, labBtnLvUp)
    UI(Label, labBlockLvUp)
    UI_ON(OnClickShowNextLevel)
    UI_ON(OnClickLevelUp)
    UI_ON(OnClickClose)

    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;

private:
    std::vector<LineupPtr> pageLineups() const;
    void showPage(int page, bool fromStart);
    void select(const LineupPtr& lineup);  // none is fine
    void OnLineupInfoUpdate(const LineupPtr& lineup);
    void ShowTip();
    int RefreshLineupDes();
    void fitDescriptions(int height);
    void showCosts();
    void OnGradeChosen() override { ShowTip(); }

    int nowLevel() const;  // that is described

    Kept<int> type{this};  // the page
    KeptEntry<> lineup_{this};
    Kept<bool> previews_{this};  // its next level
    LineupPtr mLineupInfo;
    int originalBgHeight = 0;
    Vec2 originalSize{0};
    Handle<Node> mUIEffect;
};

}  // namespace game
