// Announces a new city event. At its end the icon flies to its place in the column, and the event joins the others.
#pragma once
#include "player/city_event.h"
#include "ui/motion/curve.h"
#include "ui/my_window.h"

namespace game {

class EventWindow : public MyWindow {
public:
    DECLARE_VIEW(EventWindow)
    using Param = CityEvent;
    UI(Label, mLabTime)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Sprite, mSprIcon)
    UI(Node, mTrIconPos)  // where the icon starts
    UI(Node, mTrIcon)
    UI(Node, mTrOther)  // all that doesn't fly
    UI(Node, mTrTarget)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { mCityEvent = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnCloseWindow() override;

private:
    void OnClose();
    bool PlaceTarget();  // false: there is nowhere to fly to

    std::optional<CityEvent> mCityEvent;
    float sendTime = 0;  // seconds since it opened
    bool flies_ = false;
    CurveCtrl curves_;
};

}  // namespace game
