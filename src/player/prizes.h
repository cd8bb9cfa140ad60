// The pop-up that shows what the player was given.
#pragma once
#include <functional>
#include <vector>

#include "model/item/icon_info.h"

namespace NFMsg {
struct MsgRewardItem;
}

namespace game {

struct Prizes {                  // what the pop-up is opened with
    std::vector<IconPtr> items;  // stacks and amounts of currencies
    int titleLid = 0;            // 0: the usual title
    std::vector<int> rewards;    // rows of the reward table
    std::function<void()> closed;
};
// To keep the toasts from telling the same first: GameNotice::HoldToastsForAnswer(), after the request.
void ShowPrize(Prizes prizes);
void ShowPrize(const std::vector<NFMsg::MsgRewardItem>& items, int titleLid = 0);  // without those of a count of 0

}  // namespace game
