// Celebrates a hero or a skin that the player has just got. It is a pop-up, queued with the hero or the skin's id.
#pragma once
#include "figures/preview_ctrl.h"
#include "model/fwd.h"
#include "ui/motion/curve.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

class PartnerGetWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(PartnerGetWindow)
    struct Param {
        PartnerPtr hero;
        int skin = 0;  // the model of the one that is new; 0: the hero is
    };
    UI(Label, mLabTitle)
    UI(Node, mTrTitle)
    UI(Label, mLabName)
    UI_LIST(Sprite, mSprTypes, {3})
    UI_LIST(Label, mLabTypes, {3})
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Node, mTrStars)
    UI_LIST(Node, mTrStar, {5})
    UI(Sprite, mSprRare)
    UI(Node, mTrRoot)  // plays the reveal, which calls the next two
    UI(Node, mTrLine)  // a hint of the tutorial
    UI_EVENT(ShowStars, ShowStars)
    UI_EVENT(ShowRare, ShowRare)
    UI_ON(OnClickOK)

    void OnInitWindow() override { SetUIFlags(UIFlagType::Independent, UIFlagType::LockDepth); }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnCloseWindow() override;

private:
    void RefreshUI(), LightStar(Node&mark);
    Param param_;
    float wait_time = 1;  // until it may be closed
    bool canShowStar = false;
    int index = 0;  // the star that lights next
    float mShowStarTime = 0;
    Handle<Node> mUIEffect;
    CurveCtrl curves_;
};

}  // namespace game
