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

}  // namespace game
