// What the server says, and what follows from it. The requests stand in team_copy_requests.cpp.
#include "modes/team_dungeon/team_copy_manager.h"

#include <algorithm>

#include "battle/play/control/combat_manager.h"
#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "modes/team_dungeon/room/team_copy_end_window.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "social/chat/chat_service.h"
#include "ui/notice/pop_queue.h"

namespace game {
namespace {

const GameDataEntry<TeamCopyManager> teamCopyEntry{"TeamCopyManager"};

template <class Info, class Msg> std::vector<Info> infosOf(const std::vector<Msg>& records) {
    return std::vector<Info>(records.begin(), records.end());
}

}  // namespace

TeamCopyManager::~TeamCopyManager() {
    if (Instance == this) Instance = nullptr;
}

void TeamCopyManager::Init() {
    using M = TeamCopyManager;
    Instance = this;
    messages_.Register(this, &M::OnTeamCopyFindAck, &M::OnTeamCopyInviteAck, &M::OnTeamCopyCombatAck,
                       &M::OnTeamCopyRecordAck, &M::OnTeamCopyApplyAck, &M::OnTeamCopyCombatEndAck,
                       &M::OnTeamCopyKickResultAck, &M::OnTeamCopyCombatTeamEndAck, &M::OnTeamCopyLogin,
                       &M::OnTeamCopyLevelEnd, &M::OnTeamCopyFindOperaAck, &M::OnTeamCopyAttrAck, &M::OnTeamCopyShopAck,
                       &M::OnTeamCopyShopBuyAck, &M::OnTeamCopyMatchFailedAck, &M::OnTeamCopyChangerAck,
                       &M::OnTeamCopyNotifyAck, &M::OnTeamPartnerSwitchCopyAck);
}

// ---- dungeons

void TeamCopyManager::OnTeamCopyLogin(const NFMsg::TeamCopyLogin& ack) {
    mListTeamCopyInfo.clear();
    if (ack.copys.empty()) return;
    for (const NFMsg::MsgCopyDurTime& open : ack.copys) {
        const auto* dungeon = expectedRow<TeamCopyData>(open.configid);
        for (int difficult = 1; dungeon && difficult <= dungeon->difficult; ++difficult) {
            std::optional<TeamCopyInfo> info = TeamCopyInfo::NewTeamCopyInfo(dungeon->id, difficult);
            if (!info) continue;
            info->Progress = open.progress;
            info->StartTime = open.starttime;
            info->RevertTime = open.endtime;
            mListTeamCopyInfo.push_back(*info);
        }
    }
    std::ranges::sort(mListTeamCopyInfo, {}, [](const TeamCopyInfo& one) {
        return std::tuple(one.difficult, one.IsAlwaysExist(), one.OpenLevel(), one.ConfigID());
    });
    NowMasterID = ack.MasterID;
}

const TeamCopyInfo* TeamCopyManager::GetTeamCopyInfo(int difficult) const {
    const auto found = std::ranges::find(mListTeamCopyInfo, difficult, &TeamCopyInfo::difficult);
    return found == mListTeamCopyInfo.end() ? nullptr : &*found;
}

const TeamCopyInfo* TeamCopyManager::GetTeamCopyInfo() const {
    if (NowTeamCopyType != 0) return GetTeamCopyInfo(NowTeamCopyType);
    return mListTeamCopyInfo.empty() ? nullptr : &mListTeamCopyInfo.front();
}

int TeamCopyManager::GetNowLevel(int passed, int difficult) const {
    const TeamCopyInfo* dungeon = GetTeamCopyInfo(difficult);
    return dungeon ? std::max(1, std::min(passed + 1, dungeon->MaxLevel())) : passed + 1;
}

bool TeamCopyManager::isOtherDungeon(int config) const {
    const TeamCopyInfo* own = GetTeamCopyInfo();
    return own && own->ConfigID() != config;
}

// ---- finding a team

void TeamCopyManager::OnTeamCopyFindAck(const NFMsg::TeamCopyFindAck& ack) {
    asked.Now();
    mListTeamCopyFindInfo = infosOf<TeamCopyFindInfo>(ack.teams);
    Terms = {};
    actionTeamCopyFind(true);
}

void TeamCopyManager::OnTeamCopyFindOperaAck(const NFMsg::TeamCopyFindOperaAck& ack) {
    constexpr int doneNotice = 55, applyText = 410208;
    for (TeamCopyFindInfo& team : mListTeamCopyFindInfo)
        if (team.ID == ack.id) team.IsApply = ack.isApply;
    if (ack.isApply) GameNotice::ShowNotcie(doneNotice, LanguageManager::GetLanguage(applyText));
    actionTeamCopyFind(false);
}

std::vector<TeamCopyFindInfo> TeamCopyManager::GetListTeamCopyFindInfo() const {
    std::vector<TeamCopyFindInfo> teams = mListTeamCopyFindInfo;
    std::ranges::sort(teams, std::greater(), [this](const TeamCopyFindInfo& team) {
        const TeamCopyInfo* dungeon = GetTeamCopyInfo(team.TeamCopyType);
        return std::tuple(dungeon ? dungeon->OpenLevel() : 0, team.GetVaerageLevel(), team.IsOnline, team.ID);
    });
    return teams;
}

std::string TeamCopyManager::GetFindUIProgressStr(const TeamCopyFindInfo& team) const {
    constexpr int completeText = 138;
    const TeamCopyInfo* dungeon = GetTeamCopyInfo(team.TeamCopyType);
    if (!dungeon) return "";
    return dungeon->IsPassed() ? LanguageManager::GetLanguage(completeText)
                               : engine::join(dungeon->Progress, "/", dungeon->MaxLevel());
}

bool TeamCopyManager::CanJoin() const {
    constexpr int mostApplications = 10;
    return std::ranges::count(mListTeamCopyFindInfo, true, &TeamCopyFindInfo::IsApply) < mostApplications;
}

void TeamCopyManager::OnTeamCopyInviteAck(const NFMsg::TeamCopyInviteAck& ack) {
    ListTeamCopyInviteInfo = infosOf<TeamCopyInviteInfo>(ack.teams);
    actionTeamCopyInvite();
}

void TeamCopyManager::OnTeamCopyApplyAck(const NFMsg::TeamCopyApplyAck& ack) {
    ListTeamCopyApplyInfo = infosOf<TeamCopyInviteInfo>(ack.records);
    std::ranges::stable_sort(ListTeamCopyApplyInfo, {}, &TeamCopyInviteInfo::IsOnline);
    actionTeamCopyApply();
}

// ---- the player's team

void TeamCopyManager::OnTeamCopyAttrAck(const NFMsg::TeamCopyAttrAck& ack) {
    const bool wasInTeam = TeamCopyID != 0;
    if (!wasInTeam && ack.teamid != 0) actionTeamCopycc();
    TeamCopyID = ack.teamid;
    if (TeamCopyID != 0) return;
    Chats().ClearMsg(ChatType::teamcopy);
    NowMasterID = NowTeamCopyType = 0;
    ListTeamCopyHitInfo.clear();
    if (wasInTeam) QueryTeamCopy();  // the list of teams takes the place of the room
}

void TeamCopyManager::OnTeamCopyCombatAck(const NFMsg::TeamCopyCombatAck& ack) {
    asked.Now();
    NowMasterID = ack.masterid;
    ListTeamCopyHitInfo = infosOf<TeamCopyHitInfo>(ack.hitteams);
    NowTeamCopyType = ack.teamcopy_level;
    Terms = {ack.isneedagree == 1, ack.setminlevel, ack.setmaxlevel, ack.setnowpass};
    if (const TeamCopyInfo* dungeon = GetTeamCopyInfo()) {
        mListTeamCopyInfo[std::size_t(dungeon - mListTeamCopyInfo.data())].Progress = ack.mymaxlevel;
        NowLevelPercent = ack.nowlevel >= dungeon->MaxLevel() ? 0 : ack.percent;
    }
    NowMaxLevel = GetNowLevel(ack.nowlevel, NowTeamCopyType);
    actionLoadCombatAck();
}

void TeamCopyManager::OnTeamCopyChangerAck(const NFMsg::TeamCopyChangerAck& ack) {
    if (isOtherDungeon(ack.map_type)) return;
    ListTeamCopyHitInfo = infosOf<TeamCopyHitInfo>(ack.hitteams);
    actionRefreshCombat();
}

void TeamCopyManager::OnTeamCopyRecordAck(const NFMsg::TeamCopyRecordAck& ack) {
    ListTeamCopyRecordInfo = infosOf<TeamCopyRecordInfo>(ack.records);
    actionTeamCopyRecord();
}

void TeamCopyManager::OnTeamCopyKickResultAck(const NFMsg::TeamCopyKickResultAck& ack) {
    constexpr int removedFromTeam = 410382;
    std::erase_if(ListTeamCopyRecordInfo, [&](const TeamCopyRecordInfo& one) { return one.Partner.ID == ack.id; });
    if (ack.id == TeamManager::Instance->id) {
        const std::string name = engine::literal(TeamManager::Instance->name);
        GameNotice::ShowStringConfirmWindow(GameNoticeType::notice,
                                            LanguageManager::GetLanguage(removedFromTeam, name));
        QueryTeamCopy();
    }
    actionTeamCopyRecord();
}

bool TeamCopyManager::IsMaster() const { return NowMasterID == TeamManager::Instance->id; }

bool TeamCopyManager::IsPassAll() const {
    constexpr int mostLevels = 99;
    const TeamCopyInfo* dungeon = GetTeamCopyInfo();
    return NowMaxLevel >= (dungeon ? dungeon->MaxLevel() : mostLevels) && NowLevelPercent == 0;
}

bool TeamCopyManager::IsHited() const {
    const auto own = std::ranges::find(ListTeamCopyHitInfo, TeamManager::Instance->id, &TeamCopyHitInfo::ID);
    return own == ListTeamCopyHitInfo.end() || own->Result == TeamCopyResult::fought;
}

const TeamCopyHitInfo* TeamCopyManager::IsFightInTeam() const {
    const auto found = std::ranges::find(ListTeamCopyHitInfo, TeamCopyResult::fighting, &TeamCopyHitInfo::Result);
    return found == ListTeamCopyHitInfo.end() ? nullptr : &*found;
}

std::string TeamCopyManager::RecruitingLine(const TeamCopyInfo& dungeon, const TeamCopyTerms& terms) const {
    constexpr int fullTeam = 3;
    std::string name = dungeon.JourneName() + dungeon.Name();
    std::erase(name, ',');  // it separates the fields
    return engine::join(dungeon.OpenLevel(), ",", name, ",", terms.nowPass, ",", terms.minLevel, ",", terms.maxLevel,
                        ",", ListTeamCopyHitInfo.size(), ",", fullTeam, ",", TeamCopyID, ",", dungeon.difficult);
}

// ---- fights

void TeamCopyManager::OnTeamCopyCombatEndAck(const NFMsg::TeamCopyCombatEndAck& ack) {
    if (!CombatManager::Instance) return;
    CombatManager::Instance->SetResultCallback([ack] {
        if (ack.isgiveup != 1) {
            UIManager::Instance()->OpenWindowByParam<TeamCopyEndWindow>(ack, true);
            return;
        }
        Instance->QueryTeamCopy();
        TeamManager::Instance->ChangeStage(StageType::TownStage);
    });
}

void TeamCopyManager::OnTeamCopyCombatTeamEndAck(const NFMsg::TeamCopyCombatTeamEndAck& ack) {
    if (isOtherDungeon(ack.map_type)) return;
    for (TeamCopyHitInfo& member : ListTeamCopyHitInfo) {
        if (!ack.attacker || member.ID != ack.attacker->id) continue;
        member.Head = ack.attacker->head;
        member.Percent = ack.attacker->percent;
        member.Result = TeamCopyResult(ack.attacker->result);
    }
    NowLevelPercent = ack.percent;
    actionRefreshCombat();
}

void TeamCopyManager::OnTeamCopyLevelEnd(const NFMsg::TeamCopyLevelEnd&) {
    TeamManager::Instance->OperaNewMsg(CityEventType::TeamCopyCombat, true);
    actionPassLevel();
}

void TeamCopyManager::OnTeamCopyNotifyAck(const NFMsg::TeamCopyNotifyAck&) {
    GameNotice::ShowPopShowWnd(PopShowType::NotifyTeam);
}

// ---- the shop

void TeamCopyManager::OnTeamCopyShopAck(const NFMsg::TeamCopyShopAck& ack) {
    shopReTime = ack.shoptime;
    ShopList.Load(ack.shopitems, [](const NFMsg::MsgShopItem& one) {
        return MakeGoods<TeamCopyShopInfo, TeamCopyShopData>(one, "TeamCopyShopData");
    });
    actionLoadShop();
}

void TeamCopyManager::OnTeamCopyShopBuyAck(const NFMsg::TeamCopyShopBuyAck& ack) {
    ShopList.SetLeft(ack.shoppos, ack.leftcount);
    actionLoadShop();
}

}  // namespace game
