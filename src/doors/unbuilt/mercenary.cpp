#include "doors/mercenary.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

// Excuses two mercenary names and hands out a default loading watcher.
UNBUILT("MercenaryStage")
UNBUILT("BattleType::mercenary")

LoadingWatcher Door::GetMercenaryLoadingProcess() { return {}; }

}  // namespace game
