#include "modes/kingdom/merged_items.h"

#include "model/item/item_info.h"
#include "player/ordered_map.h"
#include "schema/common.wire.h"

namespace game {

std::vector<ItemPtr> MergedItems(const std::vector<NFMsg::MsgRewardItem>& rewards) {
    OrderedMap<int, int> counts;
    for (const NFMsg::MsgRewardItem& one : rewards) counts[one.config] += one.num;
    std::vector<ItemPtr> items;
    for (const auto& [config, count] : counts)
        if (ItemPtr item = ItemInfo::NewItemInfo(config, count)) items.push_back(std::move(item));
    return items;
}

}  // namespace game
