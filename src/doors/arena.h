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
void OpenSportsShop();
bool IsPeakEnded();  // the tournament's last phase
void QueryPeak();
engine::Subscription OnPeakLoaded(std::function<void()> then);
void OpenPeakShop();
bool IsCompetitionMatching();  // an opponent is sought, or was found

}  // namespace game::Door
