/*
 * Excuses three stronghold names for the wiring check; colours are 0 and entering logs an error.
 */
#include "doors/kingdom.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("StrongholdManager")
UNBUILT("StrongholdStage")
UNBUILT("BattleType::stronghold")

int Door::GetKindomColorByID(std::int64_t) { return 0; }
void Door::EnterStronghold() { Unbuilt::Called(); }

}  // namespace game
