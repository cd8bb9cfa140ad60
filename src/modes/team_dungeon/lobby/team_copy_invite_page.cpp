#include "modes/team_dungeon/lobby/team_copy_invite_page.h"

#include "modes/team_dungeon/team_copy_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"

namespace game {

DEFINE_VIEW(TeamCopyInvitePage)

void TeamCopyInvitePage::OnInitPage() {
    mScroll->WireCells<TeamCopyInviteUI>([](TeamCopyInviteUI& cell) {
        cell.actionClickIsAgree = [](const TeamCopyInviteInfo& invitation, bool agree) {
            TeamCopyManager::Instance->InviteOpera(invitation.TeamID, agree);
        };
    });
}

void TeamCopyInvitePage::OnRegisterEvent() {
    whileOpen += TeamCopyManager::Instance->actionTeamCopyInvite.add([this] { RefreshTeamCopyInvite(); });
    whileOpen += TeamManager::Instance->actionRedDot.add(ResetDot);
}

void TeamCopyInvitePage::OnOpenPage() {
    TeamCopyManager::Instance->QueryTeamCopyInvite();
    ResetDot();
}

void TeamCopyInvitePage::ResetDot() {
    TeamManager& team = *TeamManager::Instance;
    if (team.GetDotShow(CityEventType::TeamCopyInvite)) team.OperaNewMsg(CityEventType::TeamCopyInvite, false);
}

void TeamCopyInvitePage::RefreshTeamCopyInvite() {
    const auto& invitations = TeamCopyManager::Instance->ListTeamCopyInviteInfo;
    mScroll->ShowList(invitations);
    mTraNoneTeam->setActive(invitations.empty());
}

}  // namespace game
