#include "doors/trials.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("BraveManager")
UNBUILT("BattleType::brave")

void Door::OpenBrave() { Unbuilt::Called(); }

}  // namespace game
