#include "doors/eternal.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("EternalManager")
UNBUILT("ECityMapManager")
UNBUILT("EternalStage")
UNBUILT("BattleType::eternal")

void Door::OpenEternal() { Unbuilt::Called(); }

}  // namespace game
