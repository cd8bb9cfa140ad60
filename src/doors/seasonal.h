// The seasonal events.
#pragma once
#include "doors/fwd.h"

namespace NFMsg {
struct MsgRewardItem;
}

namespace game::Door {

bool IsInChristmasMatch();
bool CanQuitChristmas();  // false in the middle of its run
bool IsCollectWordsTime();
std::string SpringEventEnd();  // a date
bool HasZijiShopEnded();       // ziji: the event of collecting words
void QueryZiji();
engine::Subscription OnZijiLoaded(std::function<void()> then);
void OpenZiji();
void OpenZijiShop();
engine::Subscription OnSpringGift(std::function<void(const std::vector<NFMsg::MsgRewardItem>&)> then);
bool CanClickArrayPartner();  // false while the winter event forbids a look at heroes

}  // namespace game::Door
