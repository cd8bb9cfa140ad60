#include "doors/seasonal.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("ChristmasManager")
UNBUILT("YuanDanManager")
UNBUILT("ZijiManager")
UNBUILT("FestivalManager")
UNBUILT("ChristmasStage")
UNBUILT("YuanDanStage")
UNBUILT("BattleType::christmas")
UNBUILT("BattleType::yuandan")

bool Door::IsInChristmasMatch() { return false; }
bool Door::CanQuitChristmas() { return true; }
bool Door::IsCollectWordsTime() { return false; }
std::string Door::SpringEventEnd() { return {}; }
bool Door::HasZijiShopEnded() { return true; }
void Door::QueryZiji() { Unbuilt::Called(); }
engine::Subscription Door::OnZijiLoaded(std::function<void()>) { return {}; }
void Door::OpenZiji() { Unbuilt::Called(); }
void Door::OpenZijiShop() { Unbuilt::Called(); }
engine::Subscription Door::OnSpringGift(std::function<void(const std::vector<NFMsg::MsgRewardItem>&)>) { return {}; }
bool Door::CanClickArrayPartner() { return true; }

}  // namespace game
