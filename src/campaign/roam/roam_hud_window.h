// What both forms of the roaming map show: the player's head, his progress, an action button, heroes and bag.
#pragma once
#include "core/attribute_name.h"
#include "ui/my_window.h"

namespace game {

class RoamHudWindow : public MyWindow {
public:
    using Self = RoamHudWindow;
    UI(Node, mWdLeftTop)
    UI(Node, mWdRightBottom)
    UI(Label, labName)
    UI(Label, labLevel)
    UI(Sprite, sprIcon)
    UI(Sprite, sprIconFrame)
    UI(Bar, sliExp)
    UI(Label, mLabTask)
    UI(Bar, mSliTask)
    UI(Node, mTrActionBtn)
    UI(Label, mLabActionBtn)
    UI_ON(OnClickPartner)
    UI_ON(OnClickBag)

    Shape shape() const override { return Shape::Overlay; }
    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }
    void OnRegisterEvent() override;

protected:
    virtual void OnMapInfoFinish(int point) = 0;
    void RefreshHead();
    enum class PercentStyle { Plain, TwoDecimals };
    void RefreshTask(PercentStyle style);
};

}  // namespace game
