// One kind of item: how many the player has, and where to get more. Opened with Door::OpenItem.
#pragma once
#include "core/deferred_actions.h"
#include "items/sources/item_event_ui.h"
#include "model/fwd.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"

namespace game {

class ItemWindow : public MyWindow {
public:
    DECLARE_VIEW(ItemWindow)
    struct Param {
        ItemPtr item;
        int level = 0;  // of the campaign, shown beside it; 0: none
    };
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(Node, mTrLeftPage)  // holds the campaign's level panel
    UI(Node, mTrRightPage)
    UI(Label, mLabName)
    UI(FinalItemUI, mItemUI)
    UI(Label, mLabCount)
    UI(Grid, mGrid)
    UI(ScrollView, mScroll)
    UI(Node, mTrUse)
    UI_ON(OnClickUse)
    UI_ON(OnClickClose)

    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void showItem();
    void RefreshCount();
    void RefreshUI();
    void OnClickEvent(const ItemSource& source);
    void showLevel(int level);

    std::shared_ptr<const ItemInfo> mItemInfo;
    int level_ = 0;
    std::vector<Handle<ItemEventUI>> mItemEventUIList;
    FrameAction mItemFrameAction{[this] {
        if (HasOpen()) RefreshUI();
    }};
};

}  // namespace game
