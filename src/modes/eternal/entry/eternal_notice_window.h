// The question before a new run: two texts, with an icon between them.
#pragma once
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"

namespace game {

class EternalNoticeWindow : public MyWindow {
public:
    DECLARE_VIEW(EternalNoticeWindow)
    struct Param {
        std::string infoUp, infoDown;
        IconPtr info;
        std::function<void()> onClickOK;
    };
    UI(Label, labInfoUp)
    UI(Label, labInfoDown)
    UI(FinalItemUI, mItemUI)
    UI_ON(OnClickOK)
    UI_ON(OnClickCancel)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    Param param_;
};

}  // namespace game
