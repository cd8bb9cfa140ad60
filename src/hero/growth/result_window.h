// The windows that celebrate what a hero has reached: the hero, with fanfare and a moment in which no tap closes them.
#pragma once
#include "figures/preview_ctrl.h"
#include "model/fwd.h"
#include "ui/my_window.h"

namespace game {

class ResultWindow : public MyWindow {
public:
    using Self = ResultWindow;
    UI(Label, mLabName)
    UI(PreviewCtrl, mPreviewCtrl)
    UI_LIST(Sprite, mSprTypes, {3})  // its career and races
    UI_LIST(Label, mLabTypes, {3})
    UI_ON(OnClickClose)

    void OnUpdate() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnCloseWindow() override;

protected:
    // `title` gets the effect.
    void celebrate(Node* title, float lockedFor = 0.5f);
    PartnerPtr mPartner;
    std::function<void()> callback;  // once, after the close

private:
    Handle<Node> mUIEffect;
    float locked_ = 0;  // seconds left
};

}  // namespace game
