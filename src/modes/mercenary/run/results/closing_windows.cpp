#include "modes/mercenary/run/results/closing_windows.h"

#include "battle/play/control/history/combat_history_manamger.h"
#include "content/language_manager.h"
#include "modes/mercenary/endless/merc_endless_reward_window.h"
#include "modes/mercenary/lobby/fates/mercenary_fate_window.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "modes/mercenary/run/results/mercenary_reward_window.h"
#include "modes/mercenary/run/results/unlock_windows.h"
#include "player/team_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/ui_manager.h"

namespace game {

void GoOnAfter(ClosingWindow shown, const NFMsg::MercenaryCombatEndAck& end) {
    using enum ClosingWindow;
    UIManager& windows = *UIManager::Instance();
    if (shown < Reward && HasRewards(end)) {
        if (MercenaryManager::Instance->IsEndless)
            windows.OpenWindowByParam<MercEndlessRewardWindow>(end);
        else
            windows.OpenWindowByParam<MercenaryRewardWindow>(end);
        return;
    }
    const bool showsFates = shown == Summary || (shown == Reward && RunEarnsFates());
    const std::vector<FatePtr> fates = showsFates ? RaisedFates(end) : std::vector<FatePtr>();
    if (shown < Fates) EndRunOnClient();
    if (!fates.empty())
        windows.OpenWindowByParam<MercenaryFateWindow>({.fates = fates, .msg = end});
    else if (shown < Skills && !end.unlock_skill.empty())
        windows.OpenWindowByParam<MercenaryEndSkillWindow>(end);
    else if (shown < Equipment && !end.unlock_equip.empty())
        windows.OpenWindowByParam<MercenaryEndEquipWindow>(end);
    else
        TeamManager::Instance->ChangeStage(StageType::TownStage);
}

std::string ClosingCaption(bool moreToCome) {
    constexpr int textOk = 10, textDone = 410109;
    return LanguageManager::GetLanguage(moreToCome ? textOk : textDone);
}

bool HasRewards(const NFMsg::MercenaryCombatEndAck& end) {
    return end.gcoin != 0 || end.gold != 0 || end.money != 0 || !end.items.empty();
}

bool HasUnlocks(const NFMsg::MercenaryCombatEndAck& end) {
    return !end.unlock_skill.empty() || !end.unlock_equip.empty();
}

std::vector<FatePtr> RaisedFates(const NFMsg::MercenaryCombatEndAck& end) {
    std::vector<FatePtr> fates;
    for (const int id : end.fateid)
        if (FatePtr fate = TeamManager::Instance->GetPartnerFate(id)) fates.push_back(std::move(fate));
    return fates;
}

bool RunEarnsFates() {
    const MercenaryManager& run = *MercenaryManager::Instance;
    return !run.mercenaryData || !run.IsFirstDifficulty();  // a sweep has no run
}

void EndRunOnClient() {
    CombatHistoryManamger::Instance->mercenaryHistoryAsked = {};
    RankManager::Instance->ClearRankQueryTime();
    MercenaryManager::Instance->mercenaryData = nullptr;
}

}  // namespace game
