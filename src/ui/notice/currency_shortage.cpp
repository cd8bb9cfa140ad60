#include "ui/notice/currency_shortage.h"

#include "content/attribute_texts.h"
#include "doors/items.h"
#include "doors/shops.h"
#include "model/item/item_info.h"
#include "ui/notice/game_notice.h"

namespace game {

void GameUtils::OnCurrencyNotEnough(AttributeName attribute) {
    if (attribute == AttributeName::money) {
        GameNotice::ShowConfrimWindow(2, Door::OpenPurchase);
        return;
    }
    GameNotice::ShowNotcie(3035, GetAttributeName(attribute));
    if (attribute != AttributeName::vp) return;
    constexpr int stamina = 1;  // its window lists where to get some
    if (const ItemPtr item = ItemInfo::NewItemInfo(stamina, 1)) Door::OpenItem(item);
}

}  // namespace game
