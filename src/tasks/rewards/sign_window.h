// The daily sign-in: a cycle of seven days, each with its reward.
#pragma once
#include "player/player_services.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"

namespace game {

class SignWindow : public MyWindow {
public:
    DECLARE_VIEW(SignWindow)
    using Param = PlayerServices::AfterSign;  // as a pop-up, which closes once the player has signed
    UI_LIST(Label, mListDay, {7})
    UI_LIST(FinalItemUI, mFinalItemUIList, {7})
    UI_LIST(Node, mFlagList2, {7})  // signed
    UI_LIST(Node, mFlagList, {7})   // today
    UI(Label, mLabSignCount)
    UI(Node, mTrBtn)
    UI(Node, mTrFlag)
    UI_ON(OnClickSign)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent, UIFlagType::MaskWnd); }
    void OnSetWndParamList(const WndParam& param) override { actionCallBack = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void RefreshMarks();

    Param actionCallBack;
};

}  // namespace game
