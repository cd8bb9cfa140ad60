/*
 * Excuses two vortal war names and logs when it is opened.
 */
#include "doors/vortal.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("VortalWarManager")
UNBUILT("BattleType::vortalwar")

void Door::OpenVortalWar() { Unbuilt::Called(); }

}  // namespace game
