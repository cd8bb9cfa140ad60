// Reminds of the kingdom's food, until the player switches it off for the week.
#pragma once
#include "ui/my_window.h"
#include "ui/notice/game_notice.h"

namespace game {

class TodayMarkConfirmWindow : public MyWindow {
public:
    DECLARE_VIEW(TodayMarkConfirmWindow)
    struct Param {
        GameNotice::Answer onConfirm, onCancel;  // run before the window closes
    };
    UI(Label, labContent)
    UI(Toggle, mTogNotice)
    UI_ON(OnClickConfirm)
    UI_ON(OnClickClose)
    UI_EVENT(change, OnToggle, bool)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;

private:
    void answer(GameNotice::Answer answer);
    Param param_;
};

}  // namespace game
