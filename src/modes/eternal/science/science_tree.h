// The rooms as a tree of levels: a branch a room, a button a level, and a panel with the details of the chosen one.
#pragma once
#include "modes/eternal/rooms/eternal_room_info.h"
#include "ui/view_base.h"

namespace game {

class EternalScienceUIBtn : public engine::ui::View {
public:
    DECLARE_VIEW(EternalScienceUIBtn)
    UI(Sprite, mSprIcon)
    UI(Label, mLabLevel)
    UI(Sprite, mUnlockLine)  // leads to it
    UI(Node, mUpgradeFlag)
    UI(Node, mHighLight)
    UI_ON(OnClickUnlock)

    std::function<void(const RoomPosPtr&)> actionUnlock;
    void SetData(const RoomPosPtr& level, bool chosen);  // none: hidden

private:
    RoomPosPtr info;
};

class EternalScience : public engine::ui::View {
public:
    DECLARE_VIEW(EternalScience)
    UI(Label, mLabName)
    UI_LIST(EternalScienceUIBtn, mEternalScienceUIBtnList, {3})

    void RefreshBtns(EternalRoom room, const RoomPosPtr& chosen);
};

class EternalSciencePanel : public engine::ui::View {
public:
    DECLARE_VIEW(EternalSciencePanel)
    UI(Sprite, mSprIcon)
    UI(Label, mScienceName)
    UI(Label, mLabLevel)
    UI(Label, mLabEarning)
    UI(Label, mLabCost)
    UI(Label, mLabUnlockPre)
    UI(Node, mTransUpgrade)
    UI(Node, mArrows)
    UI(Sprite, mSprUpgradeBtn)
    UI(Label, mLabUpgradeBtn)
    UI_ON(OnClickUpgradeBtn)
    UI_ON(OnClickBackArrows)

    std::function<void()> actionBack;
    const RoomPosPtr& Info() const { return info; }
    void Show(const RoomPosPtr& level);  // slides in, on the side that leaves its branch in view
    void Hide(bool atOnce = false);
    void SetBtnState();

private:
    void RefreshData();
    bool canBuy() const;
    RoomPosPtr info;
    float side_ = 1;  // right; -1: left
};

}  // namespace game
