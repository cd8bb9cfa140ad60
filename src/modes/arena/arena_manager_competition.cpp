// The live competition: standing, search, getting ready, result. The server decides when a match lapses or starts.
#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/control/history/combat_history_manamger.h"
#include "core/battle_type.h"
#include "core/game_setting.h"
#include "core/game_time.h"
#include "core/generator_type.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/competition/competition_end_window.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/arena_rows.wire.h"
#include "ui/ui_manager.h"

namespace game {

static const BattleKindEntry competitionFightKind{
    BattleType::competition, [](BattleKind& kind) {
        kind.leaveReplay = [] {
            ArenaManager::Instance->fromCompetetionRecord = true;
            TeamManager::Instance->ChangeStage(StageType::CompetitionStage);
        };
    }};

void ArenaManager::InitCompetition() {
    messages_.Register(this, &ArenaManager::OnQueryCompetitionAck, &ArenaManager::OnCompetitionMatchAck,
                       &ArenaManager::OnCompetitionPlayerAck, &ArenaManager::OnCompetitionReadyAck,
                       &ArenaManager::OnCompetitionCombatEndAck, &ArenaManager::OnQueryCompetitionFormationAck,
                       &ArenaManager::OnCompetitionReconectAck);
    mEventListener.RegisterEvent(GeneratorType::FirstConnectBegin, [] { GameSetting::ChallengeCombatAuto = false; });
    mEventListener.RegisterEvent(GeneratorType::ReConnectBegin, [this] {  // the server will tell of him again
        state = CompetitionState();
        CompetitionPlayerAck.reset();
    });
    mEventListener.RegisterEvent(GeneratorType::ReConnectEnd, [this] {
        if (CompetitionState() != MatchStage::Idle) QueryReconnect();
    });
}

void ArenaManager::ClearCompetition() {
    SelfReady = EnemyReady = false;
    CompetitionPlayerAck.reset();
    MsgCompetition.reset();
    state = MatchStage::Idle;
}

// ---- the standing

void ArenaManager::QueryCompetition() {
    if (MsgCompetition && standingAsked_.IsFresh(3)) return actionQueryCompetition();
    standingAsked_.Now();
    Send(NFMsg::QueryCompetitionReq{});
}

void ArenaManager::OnQueryCompetitionAck(const NFMsg::QueryCompetitionAck& ack) {
    TeamManager& team = *TeamManager::Instance;
    MsgCompetition = ack;
    if (ack.week_left_count >= CompetitionParamData::Instance.maxCount)
        team.OperaNewMsg(CityEventType::Competition, false);
    team.SetCompetitionForamtion(ack.competition_foramtion_index);
    actionQueryCompetition();
}

bool ArenaManager::CanInCompetition() const {
    const std::int64_t now = GameTime::CurrentTime();
    return MsgCompetition && MsgCompetition->today_start_time < now && now < MsgCompetition->today_left_time;
}

std::int64_t ArenaManager::CombatCD() const {
    const std::int64_t now = GameTime::CurrentTime();
    return MsgCompetition && now < MsgCompetition->combat_cd ? MsgCompetition->combat_cd - now : 0;
}

// ---- a match

void ArenaManager::CompetitionMatch(bool search) { Send(NFMsg::CompetitionMatchReq{.match = search}); }

void ArenaManager::OnCompetitionMatchAck(const NFMsg::CompetitionMatchAck& ack) {
    state = MatchStage(ack.match);
    match_time = state == MatchStage::Searching ? GameTime::CurrentTime() : 0;
    actionCompetitionMatch();
}

void ArenaManager::OnCompetitionPlayerAck(const NFMsg::CompetitionPlayerAck& ack) {
    constexpr int timeToGetReady = 30, firstHuman = 10000;
    match_time = GameTime::CurrentTime() + timeToGetReady;
    CompetitionPlayerAck = ack;
    SelfReady = ack.self_ready;
    EnemyReady = ack.enemyId < firstHuman || ack.enemy_ready;
    actionCompetitionMatchUpdate();
}

void ArenaManager::CompetitionReady() {
    if (CompetitionPlayerAck) Send(NFMsg::CompetitionReadyReq{.matchId = CompetitionPlayerAck->matchId});
}

void ArenaManager::OnCompetitionReadyAck(const NFMsg::CompetitionReadyAck& ack) {
    constexpr int timeToStart = 3;
    if (ack.playerId == TeamManager::Instance->id) SelfReady = ack.ready == 1;
    if (CompetitionPlayerAck && ack.playerId == CompetitionPlayerAck->enemyId) EnemyReady = ack.ready == 1;
    if (SelfReady && EnemyReady) match_time = GameTime::CurrentTime() + timeToStart;
    actionCompetitionMatchUpdate();
}

void ArenaManager::QueryPlayerForamtion() {
    if (CompetitionPlayerAck) Send(NFMsg::QueryCompetitionFormationReq{.player = CompetitionPlayerAck->matchId});
}

void ArenaManager::OnQueryCompetitionFormationAck(const NFMsg::QueryCompetitionFormationAck& ack) {
    if (CompetitionPlayerAck && ack.playerId == CompetitionPlayerAck->enemyId) actionQueryPlayerFormation(ack.partners);
}

void ArenaManager::OnCompetitionCombatEndAck(const NFMsg::CompetitionCombatEndAck& ack) {
    state = MatchStage::Idle;
    CompetitionPlayerAck.reset();
    if (CombatHistoryManamger::Instance) CombatHistoryManamger::Instance->competitionHistoryAsked = {};
    if (!CombatManager::Instance) return;
    CombatManager::Instance->SetResultCallback([ack] {
        CombatManager::Instance->battleType = BattleType::competition;
        UIManager::Instance()->OpenWindowByParam<CompetitionEndWindow>(ack);
    });
}

void ArenaManager::QueryReconnect() { Send(NFMsg::CompetitionReconectReq{}); }

void ArenaManager::OnCompetitionReconectAck(const NFMsg::CompetitionReconectAck& ack) {
    state = MatchStage(ack.stage);
    if (state == MatchStage::Idle) CompetitionPlayerAck.reset();
    actionReconnect();
}

}  // namespace game
