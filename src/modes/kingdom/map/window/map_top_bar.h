// What always stands around the map: its name, the boss bar, the refresh, the chat, and the ways to other places.
#pragma once
#include "kit/chat/chat_box.h"
#include "modes/kingdom/map/window/map_window_part.h"

namespace game {

class MapTopBar : public MapWindowPart {
public:
    DECLARE_VIEW(MapTopBar)
    UI(Label, mLabName)
    UI(Node, mTrDetail)
    UI(Sprite, sprBtnSwitchMap)
    UI(Node, mTrRefresh)
    UI(Label, mLabRefresh)  // its price
    UI(Label, mLabRefreshCount)
    UI(Bar, mSliBoss)
    UI(Label, mLabBoss)
    UI(Node, mTrDot)  // the week's reward waits
    UI(ChatBox, mChat)
    UI_ON(OnClickTipDetail)
    UI_ON(OnClickSwitchMap)
    UI_ON(OnClickRefresh)
    UI_ON(OnClickTown)
    UI_ON(OnClickShop)
    UI_ON(OnClickDamageRank)
    UI_ON(OnClickNotice)
    UI_ON(ClickChat)

    void Follow(engine::Subscriptions& whileOpen) override;
    void Open() override;

private:
    void RefreshCount();
    void RefreshBoss();
    void refreshRewardDot();
};

}  // namespace game
