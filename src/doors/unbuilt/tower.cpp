#include "doors/tower.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("JiaLanManager")
UNBUILT("JiaLanStage")
UNBUILT("BattleType::jialan")

}  // namespace game
