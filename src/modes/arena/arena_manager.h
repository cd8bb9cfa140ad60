// The arena's ladder and the live competition: requests, and what the server has told. The player's own ladder figures
// are attributes of TeamManager. Sources: arena_manager (life, ladder), arena_manager_competition.
#pragma once
#include <optional>

#include "core/asked.h"
#include "core/event_bus.h"
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "net/msg_listener.h"
#include "schema/arena.wire.h"

namespace game {

enum class ArenaPageType { ArenaCombat, ArenaRank, ArenaHistory };
enum class MatchStage { Idle = 0, Searching = 1, Matched = 2 };

class ArenaManager final : public IGameData {
public:
    static inline ArenaManager* Instance = nullptr;
    ~ArenaManager() override;
    void Init() override;
    void Clear() override;

    // ---- the ladder
    void OpenArena(ArenaPageType type);  // asks for a defence formation first, if there is none
    void QueryArenaReq();
    void SendArenaRefreshReq();                         // one at a time
    void QueryFormationReq(std::int64_t id, int type);  // what is known of this player is told at once
    // These check nothing: see ladder/arena_challenge.h.
    void SendArenaCombatReq(std::int64_t tarid, int index);
    void ArenaRevenge(std::int64_t tarid, int index, const std::string& record);

    const std::vector<NFMsg::MsgArenaTeam>& Teams() const { return teams; }  // the best first
    int GetWinPoint(int targetWinCount) const;
    int DayLeftCount() const;                    // below 0 after fights with tickets
    int ChallengeCD() const, RefreshCD() const;  // seconds left
    engine::Action<> actionArenaRefresh;         // figures and opponents
    engine::Action<> actionArenaTeam;            // opponents alone
    engine::Action<const NFMsg::QueryFormationAck&> actionFormationAck;

    // ---- when the seasonal contests open, in server seconds
    void QueryArenaTime();
    std::int64_t vortalwar_time = 0, peak_time = 0, legend_time = 0;
    bool peak_flag = false;  // the last tournament may be looked at before `peak_time`
    engine::Action<> actionQueryArenaTime;

    // ---- the competition. Only answers change its state.
    void QueryCompetition();  // a standing of the last three seconds is told at once
    void CompetitionMatch(bool search);
    void CompetitionReady(), QueryPlayerForamtion();  // nothing without an opponent
    void QueryReconnect();

    MatchStage CompetitionState() const { return CompetitionPlayerAck ? MatchStage::Matched : state; }
    bool CanClickArrayPartner() const { return CompetitionState() == MatchStage::Idle; }
    bool CanInCompetition() const;                                    // it is within today's open hours
    std::int64_t CombatCD() const;                                    // seconds until the next search; 0: it may begin
    std::optional<NFMsg::QueryCompetitionAck> MsgCompetition;         // the player's standing
    std::optional<NFMsg::CompetitionPlayerAck> CompetitionPlayerAck;  // his opponent
    bool SelfReady = false, EnemyReady = false;
    std::int64_t match_time = 0;  // when the search began; then the deadline to get ready; then the start of the fight
    bool fromCompetetionRecord = false;  // a replay has ended: the window opens on the history
    engine::Action<> actionQueryCompetition, actionCompetitionMatch, actionCompetitionMatchUpdate, actionReconnect;
    engine::Action<const std::vector<NFMsg::MsgFormationPartner>&> actionQueryPlayerFormation;

private:
    void OnArenaAck(const NFMsg::ArenaAck& ack);
    void OnArenaRefreshAck(const NFMsg::ArenaRefreshAck& ack);
    void OnQueryFormationAck(const NFMsg::QueryFormationAck& ack);
    void OnQueryArenaTimeAck(const NFMsg::QueryArenaTimeAck& ack);
    void offer(std::vector<NFMsg::MsgArenaTeam> opponents);

    void InitCompetition();
    void ClearCompetition();
    void OnQueryCompetitionAck(const NFMsg::QueryCompetitionAck& ack);
    void OnCompetitionMatchAck(const NFMsg::CompetitionMatchAck& ack);
    void OnCompetitionPlayerAck(const NFMsg::CompetitionPlayerAck& ack);
    void OnCompetitionReadyAck(const NFMsg::CompetitionReadyAck& ack);
    void OnCompetitionCombatEndAck(const NFMsg::CompetitionCombatEndAck& ack);
    void OnQueryCompetitionFormationAck(const NFMsg::QueryCompetitionFormationAck& ack);
    void OnCompetitionReconectAck(const NFMsg::CompetitionReconectAck& ack);

    std::vector<NFMsg::MsgArenaTeam> teams;
    std::vector<NFMsg::QueryFormationAck> teamAcks;  // until the next refresh

    MatchStage state = MatchStage::Idle;
    Asked standingAsked_;

    MsgListener messages_;
    EventListener mEventListener;
    engine::Subscriptions heard_;
};

}  // namespace game
