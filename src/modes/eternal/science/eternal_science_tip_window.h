// Pops up on the map when the holy water has become enough for a room's next level, and offers the upgrade.
#pragma once
#include "modes/eternal/rooms/eternal_room_info.h"
#include "modes/eternal/science/sliding_row.h"
#include "ui/motion/curve.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

class EternalScienceTipUI : public engine::ui::View {
public:
    DECLARE_VIEW(EternalScienceTipUI)
    UI(Sprite, headIcon)
    UI(Label, mLabOption)
    UI_LIST(Bar, sliderList, {3})  // a level each
    UI(Label, mLabItem2Count)      // the price
    UI(Label, mLabDes)
    UI(TouchArea, mUpgradeBtn)
    UI(Node, mFullLevel)
    UI(Node, mTrFlag)
    UI_ON(OnClickBtn)

    EternalRoom roomIndex = EternalRoom::None;
    int NeedHolyWater = 0;
    bool requested = false;   // its upgrade was sent
    bool unlockOver = false;  // and has been shown
    void RefreshUI(EternalRoom room);

private:
    void showPrice(int price);
    CurveCtrl curves_;
    TimerCtrl timers_;
};

class EternalScienceTipWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(EternalScienceTipWindow)
    UI_LIST(EternalScienceTipUI, mPanelList, {6})
    UI(Node, node)  // holds them, and moves sideways
    UI(Node, mLeftSwitchBtn)
    UI(Node, mRightSwitchBtn)
    UI_ON(OnClickLeftSwitch)
    UI_ON(OnClickRightSwitch)
    UI_ON(OnClickBlank)

    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnCloseWindow() override;

private:
    enum class Direction { LEFT, RIGHT };
    void leave();
    SlidingRow row_;
    Direction dir = Direction::LEFT;
    bool hasClick = false;  // an upgrade is over
};

}  // namespace game
