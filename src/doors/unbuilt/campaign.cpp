#include "doors/campaign.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("RoamManager")
UNBUILT("RoamStage")
UNBUILT("PopShowType::RoamDialog")
UNBUILT("PopShowType::RoamBuff")
UNBUILT("PopShowType::RoamNotice")
UNBUILT("BattleType::roammap")

bool Door::CheckRoamMap(bool) { return false; }

void Door::ShowTestInvitation(int, int) { Unbuilt::Called(); }

}  // namespace game
