// The team dungeon: the members of a team fight the same enemies one after another, level by level. The server keeps
// the teams and computes the fights. Teams and dungeons are known by their difficulty.
#pragma once
#include "core/asked.h"
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "modes/team_dungeon/team_copy_info.h"
#include "net/msg_listener.h"

namespace game {

class TeamCopyManager final : public IGameData {
public:
    static inline TeamCopyManager* Instance = nullptr;
    ~TeamCopyManager() override;
    void Init() override;
    void Clear() override { messages_.UnRegisterAll(); }
    void OpenWindow() const;  // the room or the lobby, if it is unlocked

    // ---- dungeons
    const std::vector<TeamCopyInfo>& TeamCopyInfoList() const { return mListTeamCopyInfo; }  // the easiest first
    const TeamCopyInfo* GetTeamCopyInfo(int difficult) const;
    const TeamCopyInfo* GetTeamCopyInfo() const;       // the team's; without a team the first
    int GetNowLevel(int passed, int difficult) const;  // that a team is on

    // ---- finding a team
    void QueryTeamCopy();  // answered with the player's team or, without one, with teams to join
    void RefreshTeamCopyFind();
    void SerchTeamCopy(const std::string& name);
    std::vector<TeamCopyFindInfo> GetListTeamCopyFindInfo() const;  // the hardest and strongest first
    std::string GetFindUIProgressStr(const TeamCopyFindInfo& team) const;
    bool CanJoin() const;  // he may apply to one more
    enum class JoinSource { finder = 0, chat = 1 };
    void JoinTeam(std::int64_t team, JoinSource source);
    void TeamCopyAutoMatch(int difficult);
    void CreatTeam(int difficult, const TeamCopyTerms& terms);
    Asked asked;                                             // for the list of teams, or for the player's
    engine::Action<bool /*a new list*/> actionTeamCopyFind;  // else an application has changed
    engine::Action<> actionMatchFailed;

    // ---- invitations and applications. One that is answered leaves its list at once.
    void Invite(std::int64_t player);
    void QueryTeamCopyInvite(), QueryApply();
    void InviteOpera(std::int64_t team, bool agree), ApplyOpera(std::int64_t player, bool agree);
    std::vector<TeamCopyInviteInfo> ListTeamCopyInviteInfo, ListTeamCopyApplyInfo;
    engine::Action<> actionTeamCopyInvite, actionTeamCopyApply;

    // ---- the player's team
    std::int64_t TeamCopyID = 0;  // 0: none
    std::int64_t NowMasterID = 0;
    int NowTeamCopyType = 0;  // its difficulty
    int NowMaxLevel = 0;      // the level that it is on, from 1
    int NowLevelPercent = 0;  // what is left of that level's enemies
    TeamCopyTerms Terms;
    std::vector<TeamCopyHitInfo> ListTeamCopyHitInfo;
    std::vector<TeamCopyRecordInfo> ListTeamCopyRecordInfo;
    bool IsMaster() const, IsPassAll() const;
    bool IsHited() const;                          // the player has fought this level
    const TeamCopyHitInfo* IsFightInTeam() const;  // the first who is fighting now
    std::string RecruitingLine(const TeamCopyInfo& dungeon, const TeamCopyTerms& terms) const;  // for the chat
    void CreatTeamByTeam(int difficult, const TeamCopyTerms& terms);  // it moves to another difficulty
    void TeamPartnerSwitchCopy(const TeamCopyInfo& dungeon);          // or to another dungeon
    void TeamCopyAgreeType(const TeamCopyTerms& terms);
    void QueryRecord();
    void Kick(std::int64_t player);
    void QuitTeam(), TeamCopyReset();
    void StartCombat(int formation);
    void QueryTeamNotify();  // calls the others to fight
    void TeamCopyBeforeReq();
    engine::Action<> actionTeamCopycc;     // he has entered a team
    engine::Action<> actionLoadCombatAck;  // its whole state is here
    engine::Action<> actionRefreshCombat, actionPassLevel, actionTeamCopyRecord;

    // ---- the shop
    void QueryShop(), ShopBuy(int shopPos);
    GoodsList ShopList;
    std::int64_t shopReTime = 0;
    engine::Action<> actionLoadShop;

private:
    bool isOtherDungeon(int config) const;
    void OnTeamCopyLogin(const NFMsg::TeamCopyLogin& ack);
    void OnTeamCopyFindAck(const NFMsg::TeamCopyFindAck& ack);
    void OnTeamCopyFindOperaAck(const NFMsg::TeamCopyFindOperaAck& ack);
    void OnTeamCopyMatchFailedAck(const NFMsg::TeamCopyMatchFailedAck&) { actionMatchFailed(); }
    void OnTeamCopyInviteAck(const NFMsg::TeamCopyInviteAck& ack);
    void OnTeamCopyApplyAck(const NFMsg::TeamCopyApplyAck& ack);
    void OnTeamCopyAttrAck(const NFMsg::TeamCopyAttrAck& ack);
    void OnTeamCopyCombatAck(const NFMsg::TeamCopyCombatAck& ack);
    void OnTeamCopyChangerAck(const NFMsg::TeamCopyChangerAck& ack);
    void OnTeamCopyRecordAck(const NFMsg::TeamCopyRecordAck& ack);
    void OnTeamCopyKickResultAck(const NFMsg::TeamCopyKickResultAck& ack);
    void OnTeamCopyCombatEndAck(const NFMsg::TeamCopyCombatEndAck& ack);
    void OnTeamCopyCombatTeamEndAck(const NFMsg::TeamCopyCombatTeamEndAck& ack);
    void OnTeamCopyLevelEnd(const NFMsg::TeamCopyLevelEnd&);
    void OnTeamCopyNotifyAck(const NFMsg::TeamCopyNotifyAck&);
    void OnTeamPartnerSwitchCopyAck(const NFMsg::TeamPartnerSwitchCopyAck&) {}
    void OnTeamCopyShopAck(const NFMsg::TeamCopyShopAck& ack);
    void OnTeamCopyShopBuyAck(const NFMsg::TeamCopyShopBuyAck& ack);

    std::vector<TeamCopyInfo> mListTeamCopyInfo;
    std::vector<TeamCopyFindInfo> mListTeamCopyFindInfo;
    MsgListener messages_;
};

}  // namespace game
