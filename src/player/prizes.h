// The pop-up that shows what the player was given.
#pragma once
#include <vector>

#include "model/item/icon_info.h"

namespace NFMsg {
struct MsgRewardItem;
}

namespace game {

struct Prizes {  // what the pop-up is opened with
    std::vector<IconPtr> items;
    int titleLid = 0;  // 0: the usual title
};
void ShowPrize(Prizes prizes);
void ShowPrize(const std::vector<NFMsg::MsgRewardItem>& items, int titleLid = 0);  // without those of a count of 0

}  // namespace game
