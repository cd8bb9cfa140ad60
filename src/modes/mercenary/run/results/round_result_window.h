// The base of the windows that tell what a round has brought, in the run and in the run for two. Their layouts begin
// with "RoundResultWindow", which has three rows in each block ("won0" to "lost2"); more go "into" trWin and trFail.
#pragma once
#include <span>

#include "engine/scene/clips.h"
#include "ui/my_window.h"

namespace game {

class RoundResultRow : public engine::ui::View {
public:
    DECLARE_VIEW(RoundResultRow)
    UI(Label, mLabCaption)
    UI(Sprite, mSprIcon)
    UI(Label, mLabValue)
    UI_VALUE(int, captionLid, 0)
    UI_VALUE(std::string, icon, "")
    void onCreated() override;
};

class RoundResultWindow : public MyWindow {
public:
    using Self = RoundResultWindow;
    UI(Node, mWdLeftBottom)
    UI(Node, mWdRightBottom)
    UI(engine::ClipPlayer, mAnimation)
    UI(Sprite, mTrBK)
    UI(Node, mTrRoot1)
    UI(Label, labTitle)
    UI(Sprite, mSprBk)
    UI(Sprite, mSprLine)
    UI(Node, mTexWin)
    UI(Node, mTexFail)
    UI(Sprite, mSprLiansheng)  // liansheng: a streak
    UI(Label, labLiansheng)
    UI(Node, trWin)
    UI(Node, trFail)
    UI_LIST(RoundResultRow, trWinRewards, {3})
    UI_LIST(RoundResultRow, trFailRewards, {3})
    UI_LIST(Label, mLabels, {2})  // the captions of the rows and of the items
    UI(Node, mTrItems)
    UI(Grid, mGrid)
    UI(Node, mTrClose)
    UI_ON(OnClickShowData)
    virtual void OnClickClose() = 0;
    UI_BIND(click, OnClickClose)

    Shape shape() const override { return Shape::FullScreen; }
    Node* LeftBottomWidget() const override { return mWdLeftBottom; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }

protected:
    void ShowOutcome(bool won, bool afterBattle);  // first of all; the field of a battle shines through
    // The badge. Gives the bonus for streaks of 2, 3, and 4 or more; none: there is no streak of this outcome.
    std::optional<int> ShowStreak(int winCount, const std::vector<int>& bonuses);
    // A value for each row of the outcome's block; one without is left out. The items show a second later.
    void ShowRows(const std::vector<std::optional<std::string>>& values, bool hasItems);

private:
    bool won_ = false;
};

}  // namespace game
