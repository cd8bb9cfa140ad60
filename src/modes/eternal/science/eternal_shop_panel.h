// The shop tab of the science window: a slot for each position of the alchemy room.
#pragma once
#include "modes/eternal/rooms/eternal_room_info.h"
#include "ui/view_base.h"

namespace game {

class EternalShopUI : public engine::ui::View {
public:
    DECLARE_VIEW(EternalShopUI)
    UI(Sprite, mItemIcon)  // with all that tells of the item below it
    UI(Sprite, mItemBorder)
    UI(Label, mItemName)
    UI(Label, mItemCost)
    UI(Node, mBuyBtn)
    UI(Label, mLabBtn)
    UI(Node, mSellOut)
    UI(Node, mTransLock)
    UI(Label, mNeedHolyWater)
    UI_ON(OnClickUnlock)  // or buys

    void SetData(const RoomPosPtr& slot);  // none: hidden

private:
    RoomPosPtr info;
};

class EternalShopPanel : public engine::ui::View {
public:
    DECLARE_VIEW(EternalShopPanel)
    UI_LIST(EternalShopUI, mShopUIList, {3})
    void RefreshUI();
};

}  // namespace game
