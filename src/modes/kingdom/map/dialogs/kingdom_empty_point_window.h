// Asks before a team moves to a point that has a reward. The answer is the bus event KingdomEmptyConfirm.
#pragma once
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class KingdomEmptyPointWindow : public MyWindow {
public:
    DECLARE_VIEW(KingdomEmptyPointWindow)
    using Param = int;  // the position
    UI(ScrollView, mScroll)
    UI(Grid, mGrid)
    UI(Label, mLabel)  // the food it takes
    UI(Toggle, mTogNotice)
    UI_ON(OnClickOK)
    UI_ON(OnClickCannel)
    UI_EVENT(change, OnToggle, bool)

    void OnSetWndParamList(const WndParam& param) override { mTargetPos = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    void answer(bool confirmed);

    int mTargetPos = 0;
    GameUtils::FinalItemUIs mListFinalItemUI;
};

}  // namespace game
