#include "doors/mercenary.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("MercenaryManager")
UNBUILT("MercenaryStage")
UNBUILT("BattleType::mercenary")

bool Door::HasMercenaryRun() { return false; }
bool Door::IsMercenaryRunEndless() { return false; }
LoadingWatcher Door::GetMercenaryLoadingProcess() { return {}; }

}  // namespace game
