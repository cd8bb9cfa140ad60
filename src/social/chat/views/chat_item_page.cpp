#include "social/chat/views/chat_item_page.h"

#include "items/bag/bag_lists.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ChatItemUI)
DEFINE_VIEW(ChatItemPage)

void ChatItemPage::InitPage() {
    for (std::size_t i = 0; i < mBtns.size(); ++i) {
        mBtns[i]->SetInfo("yeqian1", "yeqian2", engine::rgb(0xfae3aa), engine::rgb(0xd6d6d6));
        TouchListener::of(mBtns[i]->object()).click = [this, i](Node&) { OnClickPage(BagItemType(i)); };
    }
}

void ChatItemPage::OpenPage() {
    PageBase::OpenPage();
    type = BagItemType::item;
    RefreshScrollView();
}

void ChatItemPage::RefreshScrollView() {
    for (std::size_t i = 0; i < mBtns.size(); ++i) mBtns[i]->RefreshSelect(BagItemType(i) == type);
    std::vector<ItemInfoPtr> items;
    for (const BagEntry& entry : ListStacks(type))
        if (entry.item) items.push_back(entry.item);
    mScrollItem->ShowList(items);
}

void ChatItemPage::OnClickPage(BagItemType tab) {
    GameUtils::PlaySound("page");
    if (std::exchange(type, tab) != tab) RefreshScrollView();
}

}  // namespace game
