// The glory that each member has won against the map's bosses and monsters.
#pragma once
#include "modes/kingdom/side_panel.h"
#include "schema/kingdom.wire.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class KingdomGloryUI : public ScrollCell<NFMsg::KingdomMemberGlory> {
public:
    DECLARE_VIEW(KingdomGloryUI)
    UI(Sprite, mSprBK)
    UI(Label, mLabName)
    UI(Label, mLabBoss)
    UI(Label, mLabMonster)
    void OnShow(const NFMsg::KingdomMemberGlory& member) override;
};

class KingdomGloryTip : public SidePanelWindow {
public:
    DECLARE_VIEW(KingdomGloryTip)
    enum class Order { both, bossRising, bossFalling, monsterRising, monsterFalling };
    UI(BetterScrollView, mScroll, ui::cell<KingdomGloryUI>())
    UI(Node, mSprJianTou_SL)  // the arrow (jiantou) of the boss column
    UI(Node, mSprJianTou_CZ)  // of the monsters
    UI(Label, mLabMyPoint1)   // the player's own: of bosses
    UI(Label, mLabMyPoint2)   // of monsters
    UI_ON(OnClickSL)
    UI_ON(OnClickCZ)

    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void SetType(Order order);
    void RefreshScroll();

    Order Type = Order::both;
    std::vector<NFMsg::KingdomMemberGlory> list;
};

}  // namespace game
