// Upgrades the expedition's rooms, and sells what the alchemy room offers.
#pragma once
#include "modes/eternal/science/eternal_shop_panel.h"
#include "modes/eternal/science/science_tree.h"
#include "ui/mode_widgets.h"

namespace game {

class EternalScienceWindow : public MyWindow {
public:
    DECLARE_VIEW(EternalScienceWindow)
    UI(ModeTab, mScienceBtn)
    UI(ModeTab, mShopBtn)
    UI(Node, mScienceFlag)
    UI(Node, mShopFlag)
    UI(Node, mTransScience)
    UI(Node, mTransShop)
    UI_LIST(EternalScience, mEternalScienceList, {6})  // by room
    UI(EternalSciencePanel, mSciencePanel)
    UI(EternalShopPanel, mEternalShopPanel)
    UI_ON(OnClickScienceBtn)
    UI_ON(OnClickShopBtn)
    UI_ON(OnClickBack)

    bool IsScience() const { return mTransScience->active(); }

    Shape shape() const override { return Shape::FullScreen; }
    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void showTab(bool science), refreshTree(), OnEternalRoomUpdate(EternalRoom room);
    void OnClickIcon(const RoomPosPtr& level);  // the chosen one again, or none: the choice is dropped
};

}  // namespace game
