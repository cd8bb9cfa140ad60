// The bag's side panel: the selected stack or rune, and what can be done with it.
#pragma once
#include "items/bag/bag_lists.h"
#include "ui/items/final_item_ui.h"

namespace game {

class BagItemPanel : public engine::ui::View {
public:
    DECLARE_VIEW(BagItemPanel)
    UI(Label, mLabName)
    UI(FinalItemUI, mItemUI)
    UI(Label, mLabType)
    // ---- of a stack
    UI(Label, mLabDes)
    UI(Node, trBtn)  // uses it
    UI(Label, mLabBtn)
    UI(Node, trSellBtn)
    UI(Label, mLabPrice)
    UI(Node, mTrCardUpBtn)
    UI(Node, trSellPartnerBtn)
    UI(Label, mLabSellPartnerCost)
    UI(Node, mTrCardFenjieBtn)
    UI(Label, mLabCardPrice)
    UI(Node, trPartnerCardCheckBtn)
    // ---- of a rune; each label stands below the one before
    UI(Node, mTrRuneTexts)
    UI(Label, mLabProperty)
    UI(Label, mLabRuneDes)
    UI(Label, mLabRune1)
    UI(Label, mLabRune2)
    UI(Label, mLabRuneDes2)
    UI(Node, mTrRuneTipBtn)
    UI(Label, mLabLockRune)
    UI_VALUE(int, unlockLid, 2)  // its caption for a locked one

    UI(Grid, mGridBtns)
    UI(ScrollView, mScrollDes)
    UI_ON(OnClickUseItem)
    UI_ON(OnClickSellItem)
    UI_ON(OnClickCardUp)
    UI_ON(OnClickPartnerCardCheckBtn)
    UI_ON(OnClickSellPartner)
    UI_ON(OnClickCardFenjie)
    UI_ON(OnClickLockRune)
    UI_ON(OnClickOneRuneFenjie)

    std::function<void(int config)> actionStackDecomposed;  // all of it or some
    std::function<void()> actionRuneDecomposed;             // a precious one, after the question
    bool useWill = false;  // an item that gives will was used, and its toast is still to come

    void Reset();                         // out of sight at once
    void ShowTip(const BagEntry& entry);  // slides in, or out for an empty one

private:
    static constexpr int voucher = 13;  // this item is redeemed in the count dialog, however few there are
    static constexpr int maxCardStars = 3;

    void showStack(const ItemInfo&item), showStackButtons(const ItemInfo*item);
    void showRune(const RuneItemInfo&rune), showRuneSet(const RuneItemInfo&rune);
    void decompose(const ItemInfo& stack, int count);
    void useStack(const ItemInfo& item);
    using Counted = std::function<void(const ItemInfo& stack, int count)>;
    void askCount(const ItemInfo& item, Counted counted = {});  // without the action the dialog uses the stack itself

    BagEntry shown_;
};

}  // namespace game
