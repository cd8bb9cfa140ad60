#include "player/prizes.h"

#include "model/item/item_info.h"
#include "schema/common.wire.h"
#include "ui/notice/pop_queue.h"

namespace game {

void ShowPrize(Prizes prizes) { GameNotice::ShowPopShowWnd(PopShowType::Prize, std::move(prizes)); }

void ShowPrize(const std::vector<NFMsg::MsgRewardItem>& items, int titleLid) {
    Prizes prizes{.titleLid = titleLid};
    for (const NFMsg::MsgRewardItem& one : items)
        if (IconPtr item = one.num > 0 ? ItemInfo::NewItemInfo(one) : nullptr) prizes.items.push_back(std::move(item));
    ShowPrize(std::move(prizes));
}

}  // namespace game
