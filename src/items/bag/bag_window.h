// The player's bag: a tab for each kind of thing, a grid of them, and a panel for the selected one.
#pragma once
#include "core/attribute_name.h"
#include "core/deferred_actions.h"
#include "items/bag/bag_decompose_bar.h"
#include "items/bag/bag_item_panel.h"
#include "items/bag/bag_item_ui.h"
#include "model/item/item_info.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class BagWindow : public MyWindow {
public:
    DECLARE_VIEW(BagWindow)
    struct Param {
        BagItemType type = BagItemType::item;
        std::function<void()> OnOpened;  // runs once
    };
    UI(Node, mWdLeftTop)
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI_LIST(SimpleBtn, mBtns, {6})  // by BagItemType
    UI(BetterScrollView, mScrollItem, engine::ui::cell<BagItemUI>())
    UI(Node, mTrMark)
    UI(Sprite, mTrSelect)  // the highlight, on the mark
    UI(BagItemPanel, trItemTip)
    // ---- the bars below the grid
    UI(BagDecomposeBar, mTrPartner)
    UI(BagDecomposeBar, mTraPartnerCard)
    UI(BagDecomposeBar, mTrRune)
    UI(Label, mLabRuneCount)
    UI(Node, trRuneSetBtn)
    UI(Node, trRuneSelectBtn)
    UI_ON(OnClickRechargePartner)
    UI_ON(OnClickRechargeCard)
    UI_ON(OnClickRechargeRune)
    UI_ON(OnClickRuneTip)
    UI_ON(OnClickRuneSet)
    UI_ON(OnClickSelectRuneTip)
    UI_ON(OnClickClose)

    BagItemType Tab() const { return param_.type; }
    BagEntry Selected() const;  // what the panel shows on this tab
    Decomposition* Ticks();     // none outside the decompose mode
    void OnClickItem(const BagEntry& entry);
    void RefreshScroll(bool reset = false, bool setFirstItem = false);

    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return Param{Tab()}; }
    void OnRegisterEvent() override;
    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    BagDecomposeBar* barOf(BagItemType tab) const;  // none: the tab has none
    void OnClickPage(BagItemType tab);
    void showTab(bool again);
    void fitGrid();
    std::vector<BagEntry> listEntries();
    void ShowTip(), showHighlight(), RefreshCurrency();

    void OnItemUpdate(const ItemInfo& item);
    void OnRuneUpdate(const RuneItemInfo& rune);
    void OnPCResolve(int cardPoints, int gold);
    void OnTeamPropertyChange(AttributeName attribute);

    Param param_;
    Kept<std::int64_t> item_{this}, rune_{this};  // the tabs of contracts and cards keep the item of the tab before
    Kept<RuneKinds> typeList{this};
    FrameAction mItemFrameAction{[this] {
        if (HasOpen()) RefreshScroll();
    }};
};

}  // namespace game
