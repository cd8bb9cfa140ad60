// The shops and events that give items: for each kind, what its cell says and where a tap leads.
#pragma once
#include <functional>
#include <string>

#include "core/shop_type.h"
#include "engine/base/signal.h"

namespace game {

class ItemInfo;

bool IsShopAvailable(ShopType shop, const ItemInfo& item);  // the player can get the item there now

struct ShopCaption {
    std::string text;
    bool dimmed = false;
};
ShopCaption CaptionOfShop(ShopType shop, bool available);

void GoToShop(ShopType shop, const ItemInfo& item);  // or tells why not
// Some shops are asked for first, and open when the server has answered: while these subscriptions last.
void AwaitShops(engine::Subscriptions& into, std::function<int()> itemConfig);

void QueryGoodsOf(const ItemInfo& item);  // the lists that tell whether it is in stock, unless they are there

}  // namespace game
