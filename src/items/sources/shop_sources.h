// The shops and events that give items: for each kind, what its cell says and where a tap leads.
#pragma once
#include <string>

#include "core/shop_type.h"

namespace game {

class ItemInfo;

bool IsShopAvailable(ShopType shop, const ItemInfo& item);  // the player can get the item there now

struct ShopCaption {
    std::string text;
    bool dimmed = false;
};
ShopCaption CaptionOfShop(ShopType shop, bool available);

void GoToShop(ShopType shop, const ItemInfo& item);  // or tells why not
void QueryGoodsOf(const ItemInfo& item);  // the lists that tell whether it is in stock, unless they are there

}  // namespace game
