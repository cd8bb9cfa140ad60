// A hero's artwork. It is a pop-up: queued with a hero, it appears with a fanfare; with a Param, as that says.
#pragma once
#include "core/animation_curve.h"
#include "model/fwd.h"
#include "ui/my_window.h"

namespace game {

class PartnerTextureWindow : public MyWindow {
public:
    DECLARE_VIEW(PartnerTextureWindow)
    struct Param {
        PartnerPtr hero;
        bool appears = false;
    };
    UI(Node, mTrRoot)
    UI_LIST(Node, mListStar, {5})
    UI_LIST(Sprite, mListCareerSpr, {3})
    UI_LIST(Label, mListCareerLab, {3})
    UI_LIST(Sprite, mListAbility, {3})
    UI_LIST(Sprite, mListSkill, {2})
    UI(Sprite, mSprRare)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Picture, mTexture)
    UI(Node, mTrClickTip)
    UI(Node, trShareBtn)
    UI_ON(OnClickShare)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnCloseWindow() override;

private:
    void ShowPowers(const PartnerInfo&hero), Appear(float share);
    Param param_;
    float wait_time = 0;  // since it opened
    AnimationCurve mSuccessCurve{{{0, 0, 0, 5}, {0.35f, 1.04f}, {0.55f, 1}, {1, 1}}};
};

}  // namespace game
