// The bag as a page of the chat's picker. The picker has no tab for it at present, and a tap attaches nothing.
#pragma once
#include "model/item/item_info.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_page.h"
#include "ui/page_base.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class ChatItemUI : public ScrollCell<ItemInfoPtr> {
public:
    DECLARE_VIEW(ChatItemUI)
    UI(FinalItemUI, mItemUI)
    void OnInit() override {
        mItemUI->actionClickInfo = [](const IconPtr&) {};
    }
    void OnShow(const ItemInfoPtr& item) override { mItemUI->SetFinalItemUI(item, item->Count()); }
};

class ChatItemPage : public PageBase {
public:
    DECLARE_VIEW(ChatItemPage)
    UI(BetterScrollView, mScrollItem, ui::cell<ChatItemUI>())
    UI_LIST(SimpleBtn, mBtns, {6})  // in the order of BagItemType

    void InitPage() override;
    void OpenPage() override;
    void RefreshScrollView() override;

private:
    void OnClickPage(BagItemType tab);
    BagItemType type = BagItemType::item;
};

}  // namespace game
