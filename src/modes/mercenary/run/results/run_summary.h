// How a finished run is summed up: in its end window, in the history and in the ranking.
#pragma once
#include "engine/scene/clips.h"
#include "model/fwd.h"
#include "ui/my_window.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

struct RunSummary {
    bool won = false;
    int level = 0;
    int hpOrRound = 0;  // the hit points left of a won run; how far a lost one has come
    int time = 0, teamValue = 0, coin = 0, equipValue = 0;
    int winRound = 0, failRound = 0, wins = 0, fails = 0;  // the last two: the longest streaks
    int teamPoint = 0;

    std::vector<std::string> Lines() const;  // nine, in the order above; the points as a bare number
};

// A hero with what it wore; 200 x 96.
class MercenaryEndPartnerUI : public ScrollCell<PartnerPtr> {
public:
    DECLARE_VIEW(MercenaryEndPartnerUI)
    UI(Sprite, sprIcon)
    UI(Sprite, sprRare)
    UI(Label, labLevel)
    UI_LIST(Sprite, equips, {6})
    UI_LIST(Sprite, rares, {6})
    void OnShow(const PartnerPtr& hero) override;
};

// The base of the end windows of the run and of the run for two. Their layouts begin with "RunEndWindow", which has
// nine lines and room "into" "heroes" (860 x 200).
class RunEndWindow : public MyWindow {
public:
    using Self = RunEndWindow;
    UI(Node, mWdLeftBottom)
    UI(Node, mWdRightBottom)
    UI(engine::ClipPlayer, mAnimation)
    UI(Label, mLabTitle)
    UI(Label, mLabName)
    UI(Sprite, mSprNameBk)
    UI(Sprite, mSprBk)
    UI(Sprite, mSprLine)
    UI(Node, mTexWin)
    UI(Node, mTexFail)
    UI_LIST(Label, labList, {9})
    UI_LIST(Sprite, mSprLabBks, {8})
    UI(Node, trShareBtn)
    UI(Node, mTrBtn)
    UI(Label, mLabBtn)
    UI_ON(OnClickFenXiang)  // share
    UI_ON(OnClickShowData)
    virtual void OnClickClose() = 0;
    UI_BIND(click, OnClickClose)

    Shape shape() const override { return Shape::FullScreen; }
    Node* LeftBottomWidget() const override { return mWdLeftBottom; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }
    void OnInitWindow() override;

protected:
    void ShowSummary(bool won, const std::string& runName, const std::vector<std::string>& lines);
};

}  // namespace game
