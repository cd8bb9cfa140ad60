// A chest falls and gives up its items one by one. Then the reward pop-up shows them all.
#pragma once
#include "engine/scene/clips.h"
#include "model/fwd.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

enum class ShowRewardType { Fall = 0, Treasure = 1 };

class TreasureWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(TreasureWindow)
    struct Param {
        std::vector<ItemInfoPtr> itemList;
        bool isAutoShow = false;  // goes on by itself, takes no taps, and no pop-up follows
    };
    UI(Node, mWdRight)
    UI_LIST(Node, mTrItems, {2})  // by ShowRewardType, like the next
    UI_LIST(engine::ClipPlayer, mAnimations, {2})
    UI(FinalItemUI, mFinalItemUI)
    UI(Node, mTrSkip)
    UI(Node, mTrContinue)
    UI_ON(OnClickReward)
    UI_ON(OnClickSkip)
    UI_ON(OnClickClose)

    Node* RightWidget() const override { return mWdRight; }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnUpdate() override;

private:
    void SetClickTime(float seconds) { lockedFor_ = seconds; }
    bool canClick() const { return lockedFor_ <= 0 && !param_.isAutoShow; }
    void play(ShowRewardType stage);
    bool showNext();  // false: there is none

    Param param_;
    int index = -1;  // of the item that is shown
    float lockedFor_ = 0;
    double showItemTime = 0;  // of the next step that it takes by itself
};

}  // namespace game
