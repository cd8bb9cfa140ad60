// The base of the windows that show what a run has earned the player. Their layouts begin with "RunRewardWindow".
#pragma once
#include "engine/scene/clips.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace NFMsg {
struct MsgItem;
}

namespace game {

class RunRewardWindow : public MyWindow {
public:
    using Self = RunRewardWindow;
    UI(Node, mWdRightBottom)
    UI(engine::ClipPlayer, mAnimation)
    UI(Node, mTrStage)
    UI(Sprite, mSprBk)  // the panel; it hangs from its top
    UI(Label, labGold)
    UI(Label, labGcoin)
    UI(Label, labMoney)
    UI(Grid, mGrid)
    UI(Label, mLabBtn)
    virtual void OnClickClose() = 0;
    UI_BIND(click, OnClickClose)

    Shape shape() const override { return Shape::FullScreen; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }
    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }

protected:
    // Items of one kind are shown as one, the plainest first.
    void ShowRewards(int gold, int gcoin, int money, const std::vector<NFMsg::MsgItem>& items);
    void FitPanel(int below);  // ShowRewards has made it end below the items; this leaves room for more

private:
    void placePurses();
    GameUtils::FinalItemUIs finalItemList;
};

}  // namespace game
