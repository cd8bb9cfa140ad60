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

private:
    GameUtils::FinalItemUIs finalItemList;
};

}  // namespace game
