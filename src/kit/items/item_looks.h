// What the cells of items and currencies share.
#pragma once
#include "model/fwd.h"
#include "model/item/icon_info.h"

namespace game {

ItemPtr ItemOfRune(const RuneItemInfo& rune);  // for the cells that show items
void ShowIconTip(const IconPtr& icon);         // an item's description, or what a currency is for

}  // namespace game
