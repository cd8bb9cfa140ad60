// The arena: ladder, competition and peak tournament.
#pragma once
#include "doors/fwd.h"
#include "doors/top_player.h"

namespace NFMsg {
struct ArenaCombatResultAck;
}

namespace game::Door {

void OpenArena();  // on its fight page
void OpenArenaEnd(const NFMsg::ArenaCombatResultAck& ack);
bool HasCompetitionMatch();  // an opponent was found and waits
void OpenSportsShop();
bool IsPeakEnded();  // the tournament's last phase
void OpenPeakShop();
bool IsCompetitionMatching();  // an opponent is sought, or was found

// ---- for the city
void OpenSports();                         // the hub of the competitive modes
void OpenPeak();                           // on its page of matches
void EnterCompetition();                   // changes the stage
std::optional<TopPlayer> PeakTopPlayer();  // none: nobody has won it yet
void QueryArenaTime();                     // for the two below
std::int64_t PeakOpenTime();               // server seconds; 0: not known
std::int64_t VortalWarOpenTime();

// ---- for the tasks
std::int64_t LegendOpenTime();  // server seconds

}  // namespace game::Door
