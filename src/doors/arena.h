// The arena: ladder, competition and peak tournament.
#pragma once
#include "doors/fwd.h"

namespace NFMsg {
struct ArenaCombatResultAck;
}

namespace game::Door {

void OpenArena();  // on its fight page
void OpenArenaEnd(const NFMsg::ArenaCombatResultAck& ack);
bool HasCompetitionMatch();  // an opponent was found and waits

}  // namespace game::Door
