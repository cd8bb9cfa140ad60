#include "modes/arena/competition/competition_formation.h"

#include "core/battle_type.h"
#include "core/game_setting.h"
#include "formation/window/array_window.h"
#include "modes/arena/arena_manager.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

class CompetitionArrayRules : public ArrayRules {
    // In the automatic mode, saving on the way out also goes on to the next match.
    void SaveAtClose() override {
        ArrayRules::SaveAtClose();
        if (!GameSetting::ChallengeCombatAuto) return;
        TeamManager::Instance->requests->SendFormationIndex(FormationType::competition, FormationIndex());
        ArenaManager& arena = *ArenaManager::Instance;
        if (arena.MsgCompetition && (arena.CombatCD() == 0 || arena.CanInCompetition())) arena.CompetitionMatch(true);
    }
};

void competeWith(const FormationInfo& formation) {
    TeamManager::Instance->requests->SendFormation(formation);
    TeamManager::Instance->requests->SendFormationIndex(FormationType::competition, formation.index);
}

}  // namespace

bool HasCompetitionFormation() {
    const auto formation = TeamManager::Instance->GetFormation(FormationType::competition);
    return formation && (formation->index != 0 || !formation->mListPos.empty());
}

void OpenCompetitionFormation(CompetitionArrayUse use) {
    constexpr int save = 95;
    const auto saved = [use](const FormationInfo& formation, int) {
        competeWith(formation);
        if (use == CompetitionArrayUse::Edit) return;
        UIManager::Instance()->CloseWindow<ArrayWindow>();
        if (use == CompetitionArrayUse::BeforeSearch) ArenaManager::Instance->CompetitionMatch(true);
    };
    ArrayWindow::Open({.formationType = FormationType::competition,
                       .battleType = BattleType::competition,
                       .challengeLanId = save,
                       .callbackOK = saved,
                       .rules = std::make_shared<CompetitionArrayRules>()});
}

}  // namespace game
