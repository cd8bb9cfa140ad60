#include "doors/fate_battle.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("FateBattleManager")
UNBUILT("BattleType::fatewar")

}  // namespace game
