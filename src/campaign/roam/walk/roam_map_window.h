// Over the walkable map: the stick, the action button while a point is in reach, and a label on each point in view.
#pragma once
#include <optional>

#include "campaign/roam/roam_hud_window.h"
#include "ui/widgets/ui_joystick.h"

namespace game {

class RoamMapPoint;

class RoamMapBoxUI : public engine::ui::View {
public:
    DECLARE_VIEW(RoamMapBoxUI)
    UI(Bar, mSlider)
    UI(Label, mLabName)
    UI(Node, mTrDialog)
    UI(Node, mTrCombat)
    UI(Node, mTrPub)  // a buff
    UI(Node, mTrItem)

    Handle<RoamMapPoint> mapPoint;
    void SetPoint(RoamMapPoint* point);  // none: hidden, and free for another
    void ShowOpen();                     // its point was answered
    void onLateUpdate() override;

private:
    Node* partOfPoint() const;
    engine::Subscription toasts_;  // held while its bar fills
};

class RoamMapWindow : public RoamHudWindow {
public:
    DECLARE_VIEW(RoamMapWindow)
    UI(Node, mWdLeft)
    UI(UIJoystick, mUIJoystick)
    UI_ON(OnClickAction)

    void SetActionArea(RoamMapPoint* inReach);
    void SetBtnShow(int change);

    Node* LeftWidget() const override { return mWdLeft; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void OnMapInfoFinish(int point) override;
    void OnUIAllow(bool locked);
    void ViewPointChange(RoamMapPoint& point, bool visible);

    int btn = 0;                 // the action button shows from 1 on
    std::optional<int> uiallow;  // the key with which the tutorial locks the stick
    std::vector<Handle<RoamMapBoxUI>> mPointUIList;
};

}  // namespace game
