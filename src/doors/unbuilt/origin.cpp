#include "doors/origin.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("OriginManager")
UNBUILT("BattleType::tree")

}  // namespace game
