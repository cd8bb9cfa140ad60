#include "modes/tavern/pub_items.h"

#include "doors/items.h"
#include "model/item/item_info.h"
#include "ui/notice/game_notice.h"

namespace game {

void ShowOneItem(int item) {
    if (const ItemInfoPtr one = ItemInfo::NewItemInfo(item, 1)) Door::OpenItem(one);
}

void TellOfLackingItem(int item) {
    constexpr int noticeLacking = 3035;
    const ItemInfoPtr one = ItemInfo::NewItemInfo(item, 1);
    if (!one) return;
    GameNotice::ShowNotcie(noticeLacking, one->Name());
    Door::OpenItem(one);
}

}  // namespace game
