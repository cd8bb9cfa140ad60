// Shops, offers and gifts.
#pragma once
#include "core/shop_type.h"
#include "doors/fwd.h"

namespace game::Door {

// The store. It covers the screen, and records the window stack.
void OpenPurchase();
void OpenCardReward(const std::function<void()>& closed);  // its page of privilege cards
void OpenTicketShop();
void OpenGift(int gift);         // its gift page, at this pack
void OpenClothesShop(int skin);  // its skin page, at this skin

void OpenTurntable();
void OpenFreeVp();  // free stamina
void OpenCdKey();   // gift codes
// Lets the player pick one of these kinds of heroes.
void SelectGiftPartner(const std::vector<int>& heroes, std::function<void(int)> chosen,
                       const std::string& description = {});

bool HasShopItem(ShopType shop, int configID);  // for the shops with a list of goods: it is in stock
void QueryShopIfEmpty(ShopType shop);           // asks for its list of goods, unless that is there
engine::Subscription OnShopLoaded(ShopType shop, std::function<void()> then);
void SeekGoods(int item);  // the shop that opens next has it chosen

}  // namespace game::Door
