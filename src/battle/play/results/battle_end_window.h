// The base of the modes' end windows. Their layouts begin with this one:
//     {"view": "AdventureEndWindow", "like": "BattleEndWindow", "nodes": [{"into": "mTrWin", ...}]}
// The panel hangs from y 250 of mTrRoot1. mTrWin lies within that root, and has room from y 150 downward.
#pragma once
#include "battle/play/results/result_widgets.h"
#include "engine/scene/clips.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

class BattleEndWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(BattleEndWindow)
    UI(Node, mWdLeftBottom)
    UI(Node, mWdRightBottom)
    UI(engine::ClipPlayer, mAnimation)
    UI(Node, mTrRoot1)
    UI(Label, mLabTitle)
    UI(Sprite, mSprBk)
    UI(Sprite, mSprLine)
    UI(Node, mTexWin)
    UI(Node, mTexFail)
    UI(Node, mTrWin)
    UI(Node, mTrFail)
    UI_LIST(Node, mTrChallengeFailList, {7})

    virtual void OnClickClose();     // to the city
    virtual void OnClickShowData();  // the statistics of the battle just fought
    UI_BIND(click, OnClickClose)
    UI_BIND(click, OnClickShowData)

    Shape shape() const override { return Shape::FullScreen; }
    Node* LeftBottomWidget() const override { return mWdLeftBottom; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }
    void OnInitWindow() override;

protected:
    bool IsLeftAside() const;    // the player looks at something else: the mode mustn't go on by itself
    void ShowOutcome(bool won);  // with the opening animation, unless the window stack brings the window back
    int ShowAdvice(int row);     // fits the panel to its lines, and returns their number
    void FitPanel(int height);   // in the middle of the screen
    void FitPanel(int height, float rootY);
};

}  // namespace game
