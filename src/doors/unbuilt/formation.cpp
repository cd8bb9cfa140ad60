#include "doors/formation.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

void Door::OpenLineup() { Unbuilt::Called(); }
void Door::OpenPlayerFormation(const NFMsg::QueryPlayerFormatnionAck&) { Unbuilt::Called(); }

}  // namespace game
