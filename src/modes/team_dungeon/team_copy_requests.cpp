// What TeamCopyManager asks of the server. The windows check first, and the server refuses the rest.
#include "modes/team_dungeon/difficulty_filter.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"

namespace game {

// ---- finding a team

void TeamCopyManager::QueryTeamCopy() {
    Send(NFMsg::TeamCopyReq{NowTeamCopyType, DifficultyFilter::Load().Mark(mListTeamCopyInfo)});
}

void TeamCopyManager::RefreshTeamCopyFind() {
    Send(NFMsg::TeamCopyRefreshReq{DifficultyFilter::Load().Mark(mListTeamCopyInfo)});
}

void TeamCopyManager::SerchTeamCopy(const std::string& name) { Send(NFMsg::TeamCopyTeamSerchReq{name}); }
void TeamCopyManager::JoinTeam(std::int64_t team, JoinSource source) {
    Send(NFMsg::TeamCopyJoinReq{team, int(source)});
}
void TeamCopyManager::TeamCopyAutoMatch(int difficult) { Send(NFMsg::TeamCopyAutoMatchReq{difficult}); }

void TeamCopyManager::CreatTeam(int difficult, const TeamCopyTerms& terms) {
    Send(NFMsg::TeamCopyCreatReq{difficult, terms.needsApproval, terms.minLevel, terms.maxLevel, terms.nowPass});
}

// ---- invitations and applications

void TeamCopyManager::Invite(std::int64_t player) { Send(NFMsg::TeamCopyInviteReq{player}); }
void TeamCopyManager::QueryTeamCopyInvite() { Send(NFMsg::TeamCopyInviteQueryReq{}); }
void TeamCopyManager::QueryApply() { Send(NFMsg::TeamCopyApplyQueryReq{}); }

void TeamCopyManager::InviteOpera(std::int64_t team, bool agree) {
    std::erase_if(ListTeamCopyInviteInfo, [team](const TeamCopyInviteInfo& one) { return one.TeamID == team; });
    Send(NFMsg::TeamCopyInviteOperaReq{team, agree});
    actionTeamCopyInvite();
}

void TeamCopyManager::ApplyOpera(std::int64_t player, bool agree) {
    std::erase_if(ListTeamCopyApplyInfo, [player](const TeamCopyInviteInfo& one) { return one.Partner.ID == player; });
    Send(NFMsg::TeamCopyApplyOperaReq{player, agree});
    actionTeamCopyApply();
}

// ---- the player's team

void TeamCopyManager::CreatTeamByTeam(int difficult, const TeamCopyTerms& terms) {
    Send(NFMsg::TeamCopyTeamChangeReq{difficult, terms.needsApproval, terms.minLevel, terms.maxLevel, terms.nowPass});
}

// The same message with other values: this is how the server takes a change of dungeon.
void TeamCopyManager::TeamPartnerSwitchCopy(const TeamCopyInfo& dungeon) {
    Send(NFMsg::TeamCopyTeamChangeReq{dungeon.ConfigID(), NowTeamCopyType, dungeon.OpenLevel(), dungeon.MaxLevel(),
                                      Terms.nowPass});
}

void TeamCopyManager::TeamCopyAgreeType(const TeamCopyTerms& terms) {
    Send(NFMsg::TeamCopyAgreeTypeReq{terms.needsApproval, terms.minLevel, terms.maxLevel, terms.nowPass});
}

void TeamCopyManager::QueryRecord() {
    if (const TeamCopyInfo* dungeon = GetTeamCopyInfo()) Send(NFMsg::TeamCopyRecordQueryReq{dungeon->ConfigID()});
}

void TeamCopyManager::QuitTeam() {
    using enum CityEventType;
    for (const CityEventType dot : {TeamCopyCombat, TeamCopyApply, TeamCopyInvite, TeamCopyNeedJoin})
        TeamManager::Instance->OperaNewMsg(dot, false);
    Send(NFMsg::TeamCopyQuitReq{});
}

void TeamCopyManager::Kick(std::int64_t player) { Send(NFMsg::TeamCopyKickReq{player}); }
void TeamCopyManager::TeamCopyReset() { Send(NFMsg::TeamCopyResetCombatReq{}); }
void TeamCopyManager::StartCombat(int formation) { Send(NFMsg::TeamCopyStartCombatReq{.index = formation}); }
void TeamCopyManager::QueryTeamNotify() { Send(NFMsg::QueryTeamNotifyReq{}); }
void TeamCopyManager::TeamCopyBeforeReq() { Send(NFMsg::TeamCopyBeforeReq{}); }

// ---- the shop

void TeamCopyManager::QueryShop() { Send(NFMsg::QueryTeamCopyShopReq{}); }
void TeamCopyManager::ShopBuy(int shopPos) { Send(NFMsg::TeamCopyShopBuyReq{shopPos}); }

}  // namespace game
