#include "formation/window/formation_notices.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "player/team_manager.h"
#include "schema/tables/player_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"

namespace game {

void ShowFormationSizeTip() {
    std::string lines;
    int most = TeamManager::Instance->MaxFormationCount();
    for (const TeamExpData& level : LoaderManager::Instance->GetAllConfigData<TeamExpData>()) {
        if (level.formationCount <= most) continue;
        most = level.formationCount;
        lines += (lines.empty() ? "" : "\n") + LanguageManager::GetLanguage(410727, level.id, most);
    }
    UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(LanguageManager::GetLanguage(410726), lines);
}

bool TellsOfEmpty(const Positions& team) {
    constexpr int nobodyPlaced = 3028;
    if (team.empty()) GameNotice::ShowNotcie(nobodyPlaced);
    return team.empty();
}

}  // namespace game
