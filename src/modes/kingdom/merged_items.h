#pragma once
#include <vector>

#include "model/item/icon_info.h"

namespace NFMsg {
struct MsgRewardItem;
}

namespace game {

// One stack of each item, in the order in which they first come. Unknown items are left out.
std::vector<ItemPtr> MergedItems(const std::vector<NFMsg::MsgRewardItem>& rewards);

}  // namespace game
