// The bag, and what there is to know of items and stats.
#pragma once
#include "doors/fwd.h"

namespace game {
enum class BagItemType;
}

namespace game::Door {

void OpenBag();  // on the tab it showed last
void OpenBag(BagItemType tab, std::function<void()> opened = {});
void OpenSearchCard(MyWindow* beside, int card, bool left);  // the heroes who still want it
void OpenItem(const ItemPtr& item);                          // what it is, and where to get it
void OpenPropertyTips(std::function<void()> closed);         // what the labels of buffs mean

}  // namespace game::Door
