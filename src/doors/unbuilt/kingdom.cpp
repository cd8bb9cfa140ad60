#include "doors/kingdom.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("KingdomManager")
UNBUILT("StrongholdManager")
UNBUILT("StrongholdStage")
UNBUILT("BattleType::stronghold")

std::string Door::KingdomName() { return {}; }
int Door::KingdomTechLevel(int) { return 0; }
std::int64_t Door::KingdomID() { return 0; }
void Door::OpenKingdom() { Unbuilt::Called(); }
void Door::OpenKingdomMarket() { Unbuilt::Called(); }

}  // namespace game
