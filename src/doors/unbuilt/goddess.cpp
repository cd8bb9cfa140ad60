#include "doors/goddess.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("GoddessManager")
UNBUILT("GoddessStage")
UNBUILT("BattleType::goddess_war")

}  // namespace game
