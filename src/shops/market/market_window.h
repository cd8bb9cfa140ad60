// The city's market: a good at each position, once, until the next refresh.
#pragma once
#include "shops/market/market_item_ui.h"
#include "ui/countdown.h"
#include "ui/my_window.h"

namespace game {

class MarketWindow : public MyWindow {
public:
    DECLARE_VIEW(MarketWindow)
    UI(Node, mWdLeftTop)
    UI(Node, mWdLeftBottom)
    UI(Node, mWdRightBottom)
    UI(Node, mTrRoot)
    UI_LIST(MarketItemUI, mMarketItemUIList, {12})
    UI(Node, mTrRefresh)
    UI(Node, mTrMoney)  // the price of the next refresh, or else:
    UI(Label, mLabFree)
    UI(Label, mLabCost)
    UI(Label, mLabRefreshCount)  // paid ones left today
    UI(Label, mLabRefreshTime)   // until a free one comes back
    UI_ON(OnClickRefresh)
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* LeftBottomWidget() const override { return mWdLeftBottom; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }
    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void RefreshUI();
    void RefreshCount();
    void OnClickItem(const MarketItemPtr& slot);
    static void OfferNextPos();

    bool turnUp = false;       // the player has refreshed: new goods flip into their cells
    bool refreshtime = false;  // the countdown runs
    double mSendTime = 0;      // real time of the last refresh
    Countdown renewal_;
};

}  // namespace game
