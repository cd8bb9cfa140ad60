#include "modes/team_dungeon/lobby/team_copy_window.h"

#include "modes/team_dungeon/lobby/team_copy_find_page.h"
#include "modes/team_dungeon/room/team_copy_combat_window.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(TeamCopyWindow)

std::span<const char* const> TeamCopyWindow::names() const {
    static constexpr std::array all{"TeamCopyFind", "TeamCopyInvite", "TeamCopyShop"};
    return all;
}

void TeamCopyWindow::OnSetWndParamList(const WndParam& param) {
    mNowPage = int(param.as<Param>().page);
    create = param.as<Param>().create;
}

WndParam TeamCopyWindow::GetPageParams() {
    if (TeamCopyWndType(mNowPage) != TeamCopyWndType::TeamCopyFind) return {};
    return TeamCopyFindPage::Param{std::exchange(create, false)};
}

void TeamCopyWindow::OnRegisterEvent() {
    TeamCopyTabWindow::OnRegisterEvent();
    whileOpen += TeamManager::Instance->actionRedDot.add([] {
        if (!TeamManager::Instance->GetDotShow(CityEventType::TeamCopyNeedJoin)) return;
        TeamCopyManager::Instance->QueryTeamCopy();
        TeamManager::Instance->OperaNewMsg(CityEventType::TeamCopyNeedJoin, false);
    });
    whileOpen += TeamCopyManager::Instance->actionLoadCombatAck.add([this] {
        UIManager::Instance()->CloseWindow(this, true);
        UIManager::Instance()->OpenWindow<TeamCopyCombatWindow>(true);
    });
}

}  // namespace game
