/*
 * Answers as if no season is on: times are false, counts and states are 0, nothing waits. Commands
 * and queries log an error, and the subscriptions drop their callbacks, so no loaded signal
 * follows a query.
 */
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

int Door::ChristmasState() { return 0; }

bool Door::IsInChristmasMatch() { return false; }
// True, unlike most answers here: false would forbid quitting.
bool Door::CanQuitChristmas() { return true; }
bool Door::IsCollectWordsTime() { return false; }
std::string Door::SpringEventEnd() { return {}; }
// True fits the closed season: the shop counts as over, not as still to come.
bool Door::HasZijiShopEnded() { return true; }
void Door::QueryZiji() { Unbuilt::Called(); }
engine::Subscription Door::OnZijiLoaded(std::function<void()>) { return {}; }
void Door::OpenZiji() { Unbuilt::Called(); }
void Door::OpenZijiShop() { Unbuilt::Called(); }
engine::Subscription Door::OnSpringGift(std::function<void(const std::vector<NFMsg::MsgRewardItem>&)>) { return {}; }
// True, so that the season puts no bar on clicking a partner.
bool Door::CanClickArrayPartner() { return true; }

int Door::ZijiCollectCount() { return 0; }
bool Door::IsChristmasTime() { return false; }
void Door::QueryChristmas() { Unbuilt::Called(); }
engine::Subscription Door::OnChristmasLoaded(std::function<void()>) { return {}; }
void Door::EnterChristmas() { Unbuilt::Called(); }
void Door::OpenYuanDan() { Unbuilt::Called(); }
bool Door::IsFestivalTime() { return false; }
// 0 here but an empty string in SpringEventEnd(): the two ends differ in type.
std::int64_t Door::FestivalEventEnd() { return 0; }
bool Door::FestivalGiftWaits() { return false; }
void Door::OpenFestival() { Unbuilt::Called(); }
void Door::OpenFestivalShop() { Unbuilt::Called(); }

int Door::FestivalType() { return 0; }
void Door::OpenGamblingGame(const std::string&) { Unbuilt::Called(); }

}  // namespace game
