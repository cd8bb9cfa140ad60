#include "doors/arena.h"
#include "kit/entrances.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/hub/sports_window.h"
#include "modes/arena/ladder/arena_end_window.h"
#include "modes/arena/peak/peak_manager.h"
#include "modes/arena/peak/peak_window.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"

namespace game {

// ---- hub and ladder

void Door::OpenSports() { UIManager::Instance()->OpenWindowByParam<SportsWindow>(SportsPageType::SportsCombat, true); }
void Door::OpenSportsShop() {
    UIManager::Instance()->OpenWindowByParam<SportsWindow>(SportsPageType::SportsShop, true);
}
void Door::OpenArena() { ArenaManager::Instance->OpenArena(ArenaPageType::ArenaCombat); }
static const Entrance arenaEntrances[] = {{CityUIType::arena, Door::OpenSports},
                                          {LinkType::PVP, Door::OpenArena, FunType::arena}};

void Door::OpenArenaEnd(const NFMsg::ArenaCombatResultAck& ack) { ArenaEndWindow::Open(ack); }

void Door::QueryArenaTime() {
    if (ArenaManager::Instance) ArenaManager::Instance->QueryArenaTime();
}
std::int64_t Door::PeakOpenTime() { return ArenaManager::Instance ? ArenaManager::Instance->peak_time : 0; }
std::int64_t Door::VortalWarOpenTime() { return ArenaManager::Instance ? ArenaManager::Instance->vortalwar_time : 0; }
std::int64_t Door::LegendOpenTime() { return ArenaManager::Instance ? ArenaManager::Instance->legend_time : 0; }

// ---- the competition

void Door::EnterCompetition() { TeamManager::Instance->ChangeStage(StageType::CompetitionStage); }
bool Door::HasCompetitionMatch() { return ArenaManager::Instance && ArenaManager::Instance->CompetitionPlayerAck; }
bool Door::IsCompetitionMatching() {
    const ArenaManager* arena = ArenaManager::Instance;
    return arena && (!arena->CanClickArrayPartner() || IsUnderWay<NFMsg::CompetitionMatchReq>());
}

// ---- the peak tournament

void Door::OpenPeak() {
    PeakWindow::Await(PeakPageType::PeakMatch);
    PeakManager::Instance->QueryPeak();
}
void Door::OpenPeakShop() {
    PeakWindow::Await(PeakPageType::PeakShop);
    PeakManager::Instance->QueryPeak();
}
bool Door::IsPeakEnded() { return PeakManager::Instance && PeakManager::Instance->NowPeakType() == PeakType::End; }

std::optional<TopPlayer> Door::PeakTopPlayer() {
    if (!PeakManager::Instance || PeakManager::Instance->Top().topId < 1) return {};
    return PeakManager::Instance->Top();
}

}  // namespace game
