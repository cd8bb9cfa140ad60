// Shops, offers and gifts.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void OpenPurchase();  // the store

}  // namespace game::Door
