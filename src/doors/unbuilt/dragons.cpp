#include "doors/dragons.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("SinGragonManager")
UNBUILT("BattleType::sindragon")

}  // namespace game
