// The bag, and what there is to know of items and stats.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void OpenItem(const ItemPtr& item);                   // what it is, and where to get it
void OpenPropertyTips(std::function<void()> closed);  // what the stats mean

}  // namespace game::Door
