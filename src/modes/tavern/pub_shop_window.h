// The tavern's main window: five heroes for gold, and the refresh that brings others.
#pragma once
#include "core/attribute_name.h"
#include "model/fwd.h"
#include "ui/my_window.h"

namespace game {

struct PartnerPubData;

// Stands below the hero that it offers.
class PubShopItemUI : public engine::ui::View {
public:
    DECLARE_VIEW(PubShopItemUI)
    UI(Node, root)
    UI(Label, mLabName)
    UI(Label, mLabCost)
    UI_LIST(Sprite, mSprTypes, {3})
    UI(Node, mTrMaxStar)
    UI_ON(OnClickItem)
    std::function<void(const PartnerPubData&)> actionClickItem;  // the player can pay for it

    void SetOffer(const PartnerPubData* offer);  // none: the position is empty
    void RefreshUI(), RefresgGold();
    const PartnerPtr& Partner() const { return partner; }
    void onCreated() override;

private:
    const PartnerPubData* data = nullptr;
    PartnerPtr partner;
};

class PubShopWindow : public MyWindow, public DrawnAnew {
public:
    DECLARE_VIEW(PubShopWindow)
    UI_LIST(PubShopItemUI, mShopPartnerList, {5})
    UI(Node, mTrRoot)
    UI(Label, labGoldCount)  // refreshes until a rare hero is certain
    UI(Sprite, mSprItemIcon)
    UI(Label, mLabItemCount)
    UI(Node, mTrFree)
    UI(Toggle, mTogNotice)
    UI(Label, mLabRefresh)
    UI(Node, mTrDot)
    UI_EVENT(change, OnShowBoardChange, bool)
    UI_ON(OnClickRefresh)
    UI_ON(OnClickRefreshItem)
    UI_ON(OnClickTip)
    UI_ON(OnClickDetails)
    UI_ON(OnClickShop)
    UI_ON(OnClickClose)

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void RefreshItem();
    void OnPubShopQuery(const std::vector<int>& posList, int lastCount);
    void OnPubShopBuy(int pos, bool success);
    void OnTeamPropertyChange(AttributeName name);
    void OnItemUpdate(const ItemInfo& item, int change);
    void sendRefresh(), unlockRefresh();

    bool canRefresh = true;
    float wait_t = 0;  // seconds since the refresh was locked
};

}  // namespace game
