#include "doors/arena.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("ArenaManager")
UNBUILT("PeakManager")
UNBUILT("CompetitionStage")
UNBUILT("BattleType::arena")
UNBUILT("BattleType::peak")
UNBUILT("BattleType::competition")

void Door::OpenArena() { Unbuilt::Called(); }
void Door::OpenArenaEnd(const NFMsg::ArenaCombatResultAck&) { Unbuilt::Called(); }
bool Door::HasCompetitionMatch() { return false; }

}  // namespace game
