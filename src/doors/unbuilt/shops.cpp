#include "doors/shops.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("ShopManager")

void Door::OpenPurchase() { Unbuilt::Called(); }

}  // namespace game
