// The run's bag: contracts, loose equipment, and in an endless run its items.
#pragma once
#include "kit/gear/equip_text.h"
#include "modes/mercenary/run/gear/combine_panel.h"
#include "modes/mercenary/run/gear/mercenary_item_ui.h"
#include "ui/my_page.h"

namespace game {

void TellOfGainedEquip(const EquipItemInfo& piece);  // in a toast

class MercenaryBagWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryBagWindow)
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(BetterScrollView, mScrollItem, engine::ui::cell<MercenaryItemUI>())
    UI_LIST(SimpleBtn, mPageBtns, {3})
    UI(Node, partnerFullFlag)
    UI(Node, equipFullFlag)
    UI(Node, mTrSpace)
    UI(Label, mLabSpace)
    UI(Label, mLabSpaceCost)
    UI_ON(OnClickAddSpace)
    UI_ON(OnClickClose)
    // ---- the tip of the chosen item, or of what it can become
    UI(Node, itemTip)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabName)
    UI(Label, mLabType)
    UI(EquipTextUI, equipText)
    UI(CombinePanel, trLevelUp)
    UI(MaterialPicker, picker)
    UI(Node, mTrOk)
    UI(Label, mLabCancel)
    UI_ON(OnClickOk)
    UI_ON(OnClickCancel)
    UI_ON(HoldItem)

    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void OnClickPage(RunBagPage page), RefreshUI(bool fromStart = false);
    std::vector<ItemInfoPtr> itemsOfPage() const;
    int spacePrice() const;
    void Select(const ItemInfoPtr& item), selectAgain(const std::vector<ItemInfoPtr>& items);
    void SetTips(), showHead(const ItemInfo& item);
    std::vector<EquipRecipe> recipes() const;
    void ShowCombin(), ShowLevelUp(const EquipRecipe& recipe), useItem();

    Kept<RunBagPage> nowPage{this, RunBagPage::partner};
    KeptEntry<std::int64_t> item_{this};
    Kept<bool> showDes{this, true};  // false: the tip shows recipes
    ItemInfoPtr info;                // chosen
    SlidePanel tip_{0, -900};
};

}  // namespace game
