// One rune: the player's own, or a kind that could be had.
#pragma once
#include "items/runes/rune_views.h"
#include "ui/my_window.h"

namespace game {

class RuneTipWindow : public MyWindow {
public:
    DECLARE_VIEW(RuneTipWindow)
    struct Param {
        RunePtr mRuneInfo;
        int runeid = 0, quality = 0, type = 0;  // without a rune: its kind, quality and slot
    };
    UI(Node, mTrRoot)
    UI(RuneSheetUI, mSheet)
    UI(Sprite, sprBG1)
    UI(Sprite, sprBG2)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    Param param_;
};

}  // namespace game
