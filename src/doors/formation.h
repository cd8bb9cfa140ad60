// Formations and lineups.
#pragma once
#include "doors/fwd.h"

namespace NFMsg {
struct QueryPlayerFormatnionAck;
}

namespace game::Door {

void OpenLineup();
void OpenPlayerFormation(const NFMsg::QueryPlayerFormatnionAck& ack);  // another player's

}  // namespace game::Door
