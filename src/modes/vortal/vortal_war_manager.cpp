#include "modes/vortal/vortal_war_manager.h"

#include <algorithm>

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/history/play_replay.h"
#include "core/battle_type.h"
#include "core/game_time.h"
#include "doors/arena.h"
#include "doors/vortal.h"
#include "engine/base/log.h"
#include "kit/unlocks.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "modes/vortal/vortal_war_window.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/contest_rows.wire.h"
#include "social/ranks/rank_manager.h"
#include "social/ranks/views/player_facts.h"
#include "ui/await_answer.h"
#include "ui/ui_manager.h"

namespace game {

static const GameDataEntry<VortalWarManager> vortalEntry{"VortalWarManager"};
static const BattleKindEntry vortalKind{BattleType::vortalwar, [](BattleKind&) {}};  // seen only in replays

void Door::OpenVortalWar() {
    if (VortalWarManager::Instance) VortalWarManager::Instance->OpenVortalWarWindow();
}

VortalWarManager::~VortalWarManager() {
    if (Instance == this) Instance = nullptr;
}

void VortalWarManager::Init() {
    using Self = VortalWarManager;
    Instance = this;
    messages_.Register(this, &Self::OnLoadVortalSeekAck, &Self::OnLoadVortalSeekGetAck,
                       &Self::OnLoadVortalSeekOtherArrayAck, &Self::OnLoadVortalSeekCombatAck,
                       &Self::OnLoadVortalSeekAutoAck, &Self::OnLoadVortalIntegralQueryAck, &Self::OnVortalFormationAck,
                       &Self::OnVortalSeekBattleReport, &Self::OnVortalBattleEndAck, &Self::OnVortalBuyCountAck);
}

void VortalWarManager::Clear() {
    messages_.UnRegisterAll();
    mListSeekTeam.clear();
    defence_ = {};
    attack_ = {};
    mListSeekBattleEnd.clear();
    mListVortalReport.clear();
}

// ---- the way in

std::int64_t VortalWarManager::SecondsToSeason() { return Door::VortalWarOpenTime() - GameTime::CurrentTime(); }

static void openVortalWindow() {
    UIManager::Instance()->OpenWindowByParam<VortalWarWindow>(VortalWarPageType::VortalWarSeek, true);
}

void VortalWarManager::OpenVortalWarWindow() {
    if (!CheckUnlocked(FunType::vortalwar)) return;
    if (SecondsToSeason() > 0 || isQueryFormation) return openVortalWindow();
    AwaitAnswer(actionFormationChange, openVortalWindow);
    VortalSeekQuery();
    VortalFormationQuery();
}

static void lightVortalDot() {
    TeamManager::Instance->OperaNewMsg(
        CityEventType::VortalWar, VortalWarManager::SecondsToSeason() < 0 && FunManager::IsOpen(FunType::vortalwar));
}

void VortalWarManager::RefreshDot() {
    if (mListVortalReport.empty() && SeekCount < 1) lightVortalDot();
}

// ---- the round

void VortalWarManager::VortalSeekQuery() {
    const bool isOfYesterday = seekRefreshtimer > 0 && seekRefreshtimer <= GameTime::CurrentTime();
    if (roundAsked_.IsFresh() && !isOfYesterday) return actionQuerySeek();
    Send(NFMsg::VortalSeekQueryReq{});
}

void VortalWarManager::VortalSeekRefresh() { Send(NFMsg::VortalSeekRefreshReq{}); }
void VortalWarManager::VortalSeekAuto() { Send(NFMsg::VortalSeekAutoReq{}); }
void VortalWarManager::BuySeekCount() { Send(NFMsg::VortalBuyCountReq{}); }

void VortalWarManager::VortalSeekOtherArray(std::int64_t id) {
    const VortalWarTeamInfo* opponent = GetSeekTeam(id);
    if (opponent && !opponent->FormationList_other.empty()) return actionOtherArraySeek(id);
    Send(NFMsg::VortalSeekOtherArrayReq{.id = id});
}

void VortalWarManager::setOffer(const std::vector<NFMsg::MsgVortalWarTeam>& teams, int freeRefreshes,
                                int paidRefreshes) {
    const std::vector<VortalWarTeamInfo> before = std::exchange(mListSeekTeam, {});
    for (const NFMsg::MsgVortalWarTeam& team : teams) mListSeekTeam.push_back({team});
    for (const VortalWarTeamInfo& one : before)  // only its beginning tells a challenge's battles
        if (VortalWarTeamInfo* fought = findOpponent(one.id); fought && fought->isInCombat == 1)
            fought->BattleHistoryRecord = one.BattleHistoryRecord;
    SeekFreeCount = GameParamData::Instance.vortalwarfreecount - freeRefreshes;
    SeekUseZSCount = paidRefreshes;
}

void VortalWarManager::setChallenges(int used, int bought) {
    SeekCount = GameParamData::Instance.vortalwarcount - used;
    CanBuyCount = GameParamData::Instance.vortalbuymaxcount - bought;
}

void VortalWarManager::OnLoadVortalSeekAck(const NFMsg::VortalSeekAck& ack) {
    setOffer(ack.teams, ack.recount, ack.useZSCount);
    setChallenges(ack.count, ack.canbuycount);
    SeekIsAuto = ack.isAuto == 1;
    SeekJiFen = ack.jifen;
    SeekRank = ack.paiming;
    seekRefreshtimer = ack.refreshtime;
    LianShengCount = ack.liansheng;
    roundAsked_.Now();
    RefreshDot();
    actionQuerySeek();
}

void VortalWarManager::OnLoadVortalSeekGetAck(const NFMsg::VortalSeekGetAck& ack) {
    setOffer(ack.teams, ack.recount, ack.useZSCount);
    actionSendRefreshSeek();
}

void VortalWarManager::OnLoadVortalSeekOtherArrayAck(const NFMsg::VortalSeekOtherArrayAck& ack) {
    VortalWarTeamInfo* opponent = expectOpponent(ack.id);
    if (!opponent) return;
    opponent->FormationList_other = ack.formations;
    actionOtherArraySeek(ack.id);
}

void VortalWarManager::OnLoadVortalSeekAutoAck(const NFMsg::VortalSeekAutoAck& ack) {
    SeekIsAuto = ack.iaAuto == 1;
    actionRefreshSeekAuto();
}

void VortalWarManager::OnVortalBuyCountAck(const NFMsg::VortalBuyCountAck& ack) {
    setChallenges(ack.seekcount, ack.canbuycount);
    actionChangeBuyCount();
    RefreshDot();
}

const VortalWarTeamInfo* VortalWarManager::GetSeekTeam(std::int64_t id) const {
    const auto found = std::ranges::find(mListSeekTeam, id, &VortalWarTeamInfo::id);
    return found == mListSeekTeam.end() ? nullptr : &*found;
}

VortalWarTeamInfo* VortalWarManager::findOpponent(std::int64_t id) {
    return const_cast<VortalWarTeamInfo*>(GetSeekTeam(id));
}

VortalWarTeamInfo* VortalWarManager::expectOpponent(std::int64_t id) {
    VortalWarTeamInfo* opponent = findOpponent(id);
    if (!opponent) engine::error("VortalWarTeamInfo is NULL,ID:", id);
    return opponent;
}

const VortalWarTeamInfo* VortalWarManager::NowInBattleTeam() const {
    const auto last = std::find_if(mListSeekTeam.rbegin(), mListSeekTeam.rend(),
                                   [](const VortalWarTeamInfo& one) { return one.isInCombat == 1; });
    return last == mListSeekTeam.rend() ? nullptr : &*last;
}

VortalWarTeamInfo VortalWarManager::GetMineSeekTeam() const {
    constexpr int frameUnit = 100000;
    const TeamManager& player = *TeamManager::Instance;
    return {{.id = player.id, .name = player.name, .icon = player.Head() % frameUnit, .jifen = SeekJiFen}};
}

// ---- the challenge

void VortalWarManager::VortalSeekCombat(std::int64_t id) { Send(NFMsg::VortalSeekCombatReq{.id = id}); }

void VortalWarManager::OnLoadVortalSeekCombatAck(const NFMsg::VortalSeekCombatAck& ack) {
    mListSeekBattleEnd.clear();
    VortalWarTeamInfo* opponent = expectOpponent(ack.id);
    if (!opponent) return;
    opponent->isInCombat = 1;
    opponent->BattleHistoryRecord = ack.types;
    std::ranges::sort(opponent->BattleHistoryRecord);
    seektimer = ack.time;
    actionRefreshBattle();
}

void VortalWarManager::OnVortalBattleEndAck(const NFMsg::VortalBattleEndAck& ack) {
    VortalWarTeamInfo* opponent = findOpponent(ack.partnerid);
    if (opponent && !std::ranges::count(opponent->BattleHistoryRecord, ack.type))
        opponent->BattleHistoryRecord.push_back(ack.type);
    if (!std::ranges::count(mListSeekBattleEnd, ack.type, &VortalBattleHistory::type))
        mListSeekBattleEnd.push_back({ack.id, ack.iswin, ack.type});
    if (IsChallengeComplete()) {
        lightVortalDot();
        for (const auto board :
             {ServerRankType::VortalWarHistory, ServerRankType::VortalWarRank, ServerRankType::VortalWarData})
            RankManager::Instance->ClearRankQueryData(board);
        ForgetQueries();
    }
    actionBattleEnd();
}

void VortalWarManager::OnVortalSeekBattleReport(const NFMsg::VortalSeekBattleReportAck& ack) {
    mListVortalReport.insert(mListVortalReport.end(), ack.reports.begin(), ack.reports.end());
    actionShowReport();
}

std::optional<NFMsg::MsgVortalBattleReport> VortalWarManager::GetNextReport() {
    if (mListVortalReport.empty()) return std::nullopt;
    NFMsg::MsgVortalBattleReport report = std::move(mListVortalReport.front());
    mListVortalReport.pop_front();
    if (mListVortalReport.empty()) TeamManager::Instance->OperaNewMsg(CityEventType::VortalWar, false);
    return report;
}

void VortalWarManager::WatchVideo(const std::string& id) {
    if (!id.empty()) PlayReplay(ReplayHost::GameServer, id, ReplayKind::VortalWar);
}

// ---- formations

void VortalWarManager::VortalFormationQuery() { Send(NFMsg::VortalFormationQueryReq{}); }

bool VortalWarManager::CheckFormationIsFull(bool isDef) const {
    return std::ranges::none_of(GetAllFormationInfo(isDef), &Positions::empty);
}

void VortalWarManager::SetFormation(const Formations& formations, bool isDef) {
    NFMsg::VortalFormationReq request{.isdef = isDef};
    for (int type = 0; const Positions& team : formations) request.formations.push_back({.idx = type++, .pos = team});
    Send(request);
    (isDef ? defence_ : attack_).Sent(formations);
    ResetFormationMark();
    actionFormationChange();
}

void VortalWarManager::OnVortalFormationAck(const NFMsg::VortalFormationAck& ack) {
    isQueryFormation = true;
    for (const NFMsg::MsgVortalFormation& one : ack.formations) {
        if (one.idx >= Vortal::battleTypes) engine::error("a Vortal war formation of the unknown type ", one.idx);
        if (one.idx < 0 || one.idx >= Vortal::battleTypes) continue;
        FormationInfo team;
        team.SetPosData(one.pos);
        (ack.isdef ? defence_ : attack_).Stored()[std::size_t(one.idx)] = std::move(team.mListPos);
    }
    ResetFormationMark();
    actionFormationChange();
}

// The last formation that holds him; -1: none.
static int vortalTypeOf(const VortalWarManager::Formations& formations, std::int64_t hero) {
    int type = Vortal::battleTypes - 1;
    while (type >= 0 && !std::ranges::count(formations[std::size_t(type)], hero, &NFMsg::MsgFormationPos::partnerid))
        --type;
    return type;
}

void VortalWarManager::ResetFormationMark() const {
    for (const PartnerPtr& hero : TeamManager::Instance->GetPartnerList()) {
        hero->SetVortalWarFormationDef(vortalTypeOf(*defence_, hero->id));
        hero->SetVortalWarFormationAttack(vortalTypeOf(*attack_, hero->id));
    }
}

// ---- points

void VortalWarManager::VortalIntegralQuery() {
    if (figuresAsked_.IsFresh()) return actionIntegralQuery(mListIntergral, mListZhaoPai);
    Send(NFMsg::VortalIntegralQueryReq{});
}

void VortalWarManager::OnLoadVortalIntegralQueryAck(const NFMsg::VortalIntegralQueryAck& ack) {
    mListIntergral = ack.infos;
    mListZhaoPai = ack.partners;
    SeekJiFen = ack.jifen;
    SeekRank = ack.paiming;
    figuresAsked_.Now();
    actionIntegralQuery(mListIntergral, mListZhaoPai);
}

const VortalWarRankData* VortalWarManager::GetVortalWarRankData(int points) {
    return PlayerFacts::VortalBandRow(points);
}

const VortalWarRankData* VortalWarManager::GetNextRank(const VortalWarRankData* band) {
    bool passed = false;
    for (const VortalWarRankData& one : LoaderManager::Instance->GetAllConfigData<VortalWarRankData>())
        if (std::exchange(passed, &one == band)) return &one;
    return nullptr;
}

}  // namespace game
