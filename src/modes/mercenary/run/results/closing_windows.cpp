#include "modes/mercenary/run/results/closing_windows.h"

#include "battle/play/control/history/combat_history_manamger.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "player/team_manager.h"
#include "social/ranks/rank_manager.h"

namespace game {

bool HasRewards(const NFMsg::MercenaryCombatEndAck& end) {
    return end.gcoin != 0 || end.gold != 0 || end.money != 0 || !end.items.empty();
}

bool RunEarnsFates() {
    const MercenaryManager& run = *MercenaryManager::Instance;
    return !run.mercenaryData || !run.IsFirstDifficulty();  // a sweep has no run
}

void EndRunOnClient() {
    CombatHistoryManamger::Instance->queryMercenaryHistory = true;
    RankManager::Instance->ClearRankQueryTime();
    MercenaryManager::Instance->mercenaryData = nullptr;
}

void GoOnAfter(ClosingWindow, const NFMsg::MercenaryCombatEndAck&) {
    EndRunOnClient();
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

}  // namespace game
