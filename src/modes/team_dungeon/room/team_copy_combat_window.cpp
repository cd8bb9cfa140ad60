#include "modes/team_dungeon/room/team_copy_combat_window.h"

#include "modes/team_dungeon/lobby/team_copy_window.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(TeamCopyCombatWindow)

std::span<const char* const> TeamCopyCombatWindow::names() const {
    static constexpr std::array all{"TeamCopyCombat", "TeamCopyRecord", "TeamCopyShop"};
    return all;
}

void TeamCopyCombatWindow::OnRegisterEvent() {
    TeamCopyTabWindow::OnRegisterEvent();
    whileOpen += TeamCopyManager::Instance->actionPassLevel.add(OnPassLevel);
    whileOpen += TeamCopyManager::Instance->actionTeamCopyFind.add([this](bool isQuery) {
        if (!isQuery) return;
        UIManager::Instance()->CloseWindow(this, true);
        UIManager::Instance()->OpenWindow<TeamCopyWindow>(true);
    });
}

void TeamCopyCombatWindow::OnPassLevel() {
    constexpr int passedNotice = 109;
    TeamManager::Instance->OperaNewMsg(CityEventType::TeamCopyCombat, false);
    GameNotice::ShowNotcie(passedNotice);
    TeamCopyManager::Instance->QueryTeamCopy();
}

}  // namespace game
