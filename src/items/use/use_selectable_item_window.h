// The choice dialog of a pack: which of its items, and how many packs.
#pragma once
#include "items/use/item_counter.h"
#include "model/fwd.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"

namespace game {

class SelectableItemUI : public engine::ui::View {
public:
    DECLARE_VIEW(SelectableItemUI)
    UI(FinalItemUI, mItemUI)
    UI(Node, trSelect)
    void SetUI(const ItemPtr& item, std::function<void()> onclicked);
};

class UseSelectableItemWindow : public MyWindow {
public:
    DECLARE_VIEW(UseSelectableItemWindow)
    using Param = ItemInfoPtr;  // the stack of packs
    UI(FinalItemUI, ui)         // the chosen item
    UI(Label, labName)
    UI(Label, labCount)
    UI(ItemCounter, mCounter)
    UI(Grid, mGrid)
    UI(ScrollView, mScroll)
    UI_ON(OnClickConfirm)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return useItemInfo; }
    void OnOpenWindow() override;

private:
    void showChosen();
    KeptEntry<> target_{this};
    Kept<int> count_{this, 1};
    ItemInfoPtr useItemInfo, targetItemInfo;
    std::vector<ItemInfoPtr> getItemInfos;  // the choices
    std::vector<Handle<SelectableItemUI>> uis;
};

}  // namespace game
