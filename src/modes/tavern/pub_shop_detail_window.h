// The hostess names the qualities of heroes.
#pragma once
#include "kit/story/dialog_preview_ui.h"
#include "ui/my_window.h"

namespace game {

class PubShopDetailWindow : public MyWindow {
public:
    DECLARE_VIEW(PubShopDetailWindow)
    UI(DialogPreviewUI, charaUI)
    UI_LIST(Label, labList, {5})  // the highest quality first
    UI_ON(OnClickCloseBtn)

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override { ShowPartnerTip(); }
    void OnUnRegisterEvent() override;
    void ShowPartnerTip();
};

}  // namespace game
