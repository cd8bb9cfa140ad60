// Where the run hires heroes, and dismisses those that are dragged onto its corner.
#pragma once
#include "modes/mercenary/run/shop/shop_partner_ui.h"
#include "ui/my_window.h"

namespace game {

class MercenaryShopWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryShopWindow)
    UI_LIST(ShopPartnerUI, mShopPartnerList, {5})
    UI(Sprite, mTrLock)
    UI(Node, mTrRefresh)
    UI(Label, mLabRefreshGold)
    UI(Label, trLabel)      // a hint
    UI(Label, mLabPartner)  // how many stand on the grid, of how many may
    UI(Node, mTrFateBtn)
    UI_ON(OnClickLock)
    UI_ON(OnClickRefresh)
    UI_ON(OnClickPartnerTip)
    UI_ON(OnClickClose)
    // ---- the odds of each quality, now and at the next level
    UI(Node, goTipBtn)
    UI(Node, trTips)
    UI(Node, mTrRate1)
    UI(Node, mTrRate2)
    UI_LIST(Label, rateList, {5})
    UI_LIST(Label, nextRateList, {5})
    UI_EVENT(press, OnPressTip, bool)
    // ---- dismissal
    UI(Widget, texRemove)
    UI(Node, trPos)  // under everything: a hero who is dragged over it is picked up
    UI(Node, trUI)   // holds his copy

    bool LoadEnd() const { return actorLoadEnd; }
    void ResetLoadState() { actorLoadEnd = false; }

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override { actorLoadEnd = false; }
    void OnUpdate() override { UpdateDrag(); }

private:
    void RefreshShopItem(), RefreshCosts(), RefreshLock(), RefreshTip(), showPlaces(), showHint();
    void OnClickItem(int slot, const PartnerData& offer);
    void OnDragOver(Node*dragged), UpdateDrag(), OnDragEnd(), dropReplica();

    bool showWin = false;  // the next offers greet the player
    bool actorLoadEnd = false;
    PartnerPtr dragPartner;
    Handle<Node> goPartnerUI;
    int lastTouchIndex = -1;
    std::vector<Handle<engine::Component>> switchedOff_;  // during a drag
};

}  // namespace game
