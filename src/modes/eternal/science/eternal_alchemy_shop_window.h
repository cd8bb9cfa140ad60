// Pops up with those offers of the alchemy room that the player can pay for, and closes when none is left.
#pragma once
#include "engine/scene/clips.h"
#include "modes/eternal/rooms/eternal_room_info.h"
#include "modes/eternal/science/sliding_row.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

class EternalAlchemyPosUI : public engine::ui::View {
public:
    DECLARE_VIEW(EternalAlchemyPosUI)
    UI(Sprite, mItemIcon)
    UI(Sprite, mItemBorder)
    UI(Label, mItemName)
    UI(Label, mItemDes)
    UI(Label, mItemCost)
    UI(Node, mBuyBtn)
    UI(Node, mSellOut)
    UI(Node, mTraZhang)  // the stamp
    UI(engine::ClipPlayer, mAnimaZhang)
    UI_ON(OnClickBuyBtn)
    UI_EVENT(Stamped, OnAnimationFinish)
    UI_EVENT(Lifted, OnAnimationFinish2)
    UI_EVENT(Gone, OnAnimationFinish3)

    int ItemCost = 0;
    bool isBuyOver = false;  // it was stamped, and has hidden itself
    void RefreshUI(const RoomPosPtr& position);
    void RefreshSellBtn();

private:
    RoomPosPtr info;
    bool isClickBtn = false;
};

class EternalAlchemyShopWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(EternalAlchemyShopWindow)
    UI_LIST(EternalAlchemyPosUI, mAlchemyShopUIList, {3})
    UI(Label, titleLabel)
    UI_ON(OnClickBlank)

    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override { RefreshAlchemyUIPos(); }

private:
    void RefreshAlchemyUIPos();
    SlidingRow row_;
    bool hasClick = false;  // something was bought, at this opening or an earlier one
};

}  // namespace game
