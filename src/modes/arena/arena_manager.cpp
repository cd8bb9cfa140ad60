#include "modes/arena/arena_manager.h"

#include "account/web_loader.h"
#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/control/history/combat_history_manamger.h"
#include "core/battle_type.h"
#include "core/game_setting.h"
#include "core/game_time.h"
#include "formation/window/array_window.h"
#include "kit/arena/arena_wait_window.h"
#include "model/rows.h"
#include "modes/arena/ladder/arena_end_window.h"
#include "modes/arena/ladder/arena_window.h"
#include "net/network_manager.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/arena_rows.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

static const GameDataEntry<ArenaManager> arenaManagerEntry{"ArenaManager"};
static const BattleKindEntry ladderFightKind{BattleType::arena, [](BattleKind&) {}};

ArenaManager::~ArenaManager() {
    if (Instance == this) Instance = nullptr;
}

void ArenaManager::Init() {
    Instance = this;
    messages_.Register(this, &ArenaManager::OnArenaAck, &ArenaManager::OnArenaRefreshAck,
                       &ArenaManager::OnQueryFormationAck, &ArenaManager::OnQueryArenaTimeAck);
    messages_.Register<NFMsg::ArenaCombatAck>([](const NFMsg::ArenaCombatAck&) {});

    TeamManager& team = *TeamManager::Instance;
    heard_ += team.actionArenaCombatResult.add([](const NFMsg::ArenaCombatResultAck&) {
        if (CombatHistoryManamger::Instance) CombatHistoryManamger::Instance->arenaHistoryAsked = {};
    });
    heard_ += team.actionArenaCombatEnd.add([this](const NFMsg::ArenaCombatResultAck&) { QueryArenaReq(); });
    heard_ += team.actionVortalWarTime.add([this](int time) { vortalwar_time = time; });
    InitCompetition();
}

void ArenaManager::Clear() {
    ClearCompetition();
    vortalwar_time = peak_time = 0;
    peak_flag = false;
    teams.clear();
    teamAcks.clear();
    messages_.UnRegisterAll();
    mEventListener.UnRegisterAll();
    heard_.clear();
}

// ---- the way in

void ArenaManager::OpenArena(ArenaPageType type) {
    const auto open = [type] { UIManager::Instance()->OpenWindowByParam<ArenaWindow>(type, true); };
    const auto defence = TeamManager::Instance->GetFormation(FormationType::arena_def_formation);
    if (defence && defence->index != 0) return open();

    const auto chosen = [open](const FormationInfo& formation, int index) {
        PlayerRequests& requests = *TeamManager::Instance->requests;
        requests.SendFormation(formation);
        requests.SendFormationIndex(FormationType::arena_def_formation, index);
        requests.SendFormationIndex(FormationType::arena_atk_formation, index);
        UIManager::Instance()->CloseWindow<ArrayWindow>();
        open();
    };
    constexpr int setDefenceFirst = 3033, save = 95;
    GameNotice::ShowConfrimWindow(setDefenceFirst, [chosen] {
        ArrayWindow::Open({.formationType = FormationType::arena_def_formation,
                           .battleType = BattleType::arena,
                           .challengeLanId = save,
                           .callbackOK = chosen});
    });
}

// ---- opponents

void ArenaManager::QueryArenaReq() { Send(NFMsg::QueryArenaReq{}); }

void ArenaManager::OnArenaAck(const NFMsg::ArenaAck& ack) {
    TeamManager& team = *TeamManager::Instance;
    team.SetArenaRank(ack.rank);
    team.SetArenaWincount(ack.wincount);
    team.SetArenaRefreshCount(ack.refreshcount);
    team.SetArenaDaycount(ack.arenacount);
    team.SetArenaRefreshTime(ack.refreshtime);
    team.SetArenaMoneyRefreshCount(ack.moneyrefreshcount);
    offer(ack.teams);
    actionArenaRefresh();
}

void ArenaManager::SendArenaRefreshReq() { Send(NFMsg::ArenaRefreshReq{}); }

void ArenaManager::OnArenaRefreshAck(const NFMsg::ArenaRefreshAck& ack) {
    offer(ack.teams);
    teamAcks.clear();
    actionArenaTeam();
}

void ArenaManager::offer(std::vector<NFMsg::MsgArenaTeam> opponents) {
    teams = std::move(opponents);
    std::ranges::stable_sort(teams, {}, &NFMsg::MsgArenaTeam::rank);
}

void ArenaManager::QueryFormationReq(std::int64_t id, int type) {
    const auto known = std::ranges::find(teamAcks, id, &NFMsg::QueryFormationAck::id);
    if (known != teamAcks.end()) return actionFormationAck(*known);
    Send(NFMsg::QueryFormationReq{.id = id, .type = type});
}

void ArenaManager::OnQueryFormationAck(const NFMsg::QueryFormationAck& ack) {
    teamAcks.push_back(ack);
    actionFormationAck(ack);
}

// ---- fights

static void expectLadderFight() {
    if (CombatManager::Instance) CombatManager::Instance->battleType = BattleType::arena;
}

void ArenaManager::SendArenaCombatReq(std::int64_t tarid, int index) {
    const bool skip = GameSetting::SkipArenaCombat;
    if (skip)
        ArenaWaitWindow::Await(TeamManager::Instance->actionArenaCombatEnd, ArenaEndWindow::Open);
    else
        expectLadderFight();
    Send(NFMsg::ArenaCombatReq{.id = tarid, .index = index, .skip = skip});
}

void ArenaManager::ArenaRevenge(std::int64_t tarid, int index, const std::string& record) {
    SendArenaCombatReq(tarid, index);
    WebLoader::Instance->DownLoad("xq7/xq7_arena_history_set.php?", 0, {{"record_key", record}},
                                  [](WWWFormResult, const engine::HttpRequest&, const std::string&) {});
    expectLadderFight();
}

int ArenaManager::GetWinPoint(int targetWinCount) const {
    static constexpr int longestStreak = 5;
    const auto bonus = [](int streak, int ArenaData::*column) {
        const auto* data = row<ArenaData>(std::min(streak, longestStreak));
        return data ? data->*column : 0;
    };
    const int own = std::min(TeamManager::Instance->ArenaWincount(), longestStreak);
    return GameParamData::Instance.arenaBasePoint +
           (targetWinCount > 1 ? bonus(targetWinCount, &ArenaData::beatPoint) : 0) +
           (own > 1 ? bonus(own + 1, &ArenaData::winPoint) : 0);
}

int ArenaManager::DayLeftCount() const {
    return GameParamData::Instance.arenaDayCount - TeamManager::Instance->ArenaDaycount();
}

static int arenaSecondsUntil(int time) { return int(std::max<std::int64_t>(time - GameTime::CurrentTime(), 0)); }

int ArenaManager::ChallengeCD() const { return arenaSecondsUntil(TeamManager::Instance->ArenaChallengeCD()); }
int ArenaManager::RefreshCD() const { return arenaSecondsUntil(TeamManager::Instance->ArenaRefreshTime()); }

// ---- the seasonal contests

void ArenaManager::QueryArenaTime() { Send(NFMsg::QueryArenaTimeReq{}); }

void ArenaManager::OnQueryArenaTimeAck(const NFMsg::QueryArenaTimeAck& ack) {
    vortalwar_time = ack.vortalwar_time;
    peak_time = ack.peak_time;
    peak_flag = ack.peak_flag;
    legend_time = ack.legend_open_time;
    actionQueryArenaTime();
}

}  // namespace game
