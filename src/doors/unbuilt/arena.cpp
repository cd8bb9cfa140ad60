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
void Door::OpenSportsShop() { Unbuilt::Called(); }
bool Door::IsPeakEnded() { return false; }
void Door::QueryPeak() { Unbuilt::Called(); }
engine::Subscription Door::OnPeakLoaded(std::function<void()>) { return {}; }
void Door::OpenPeakShop() { Unbuilt::Called(); }
bool Door::IsCompetitionMatching() { return false; }

void Door::OpenPeak() { Unbuilt::Called(); }
void Door::EnterCompetition() { Unbuilt::Called(); }
std::optional<TopPlayer> Door::PeakTopPlayer() { return {}; }
void Door::QueryArenaTime() { Unbuilt::Called(); }
std::int64_t Door::PeakOpenTime() { return 0; }
std::int64_t Door::VortalWarOpenTime() { return 0; }

std::int64_t Door::LegendOpenTime() { return 0; }

}  // namespace game
