// The war against another kingdom, on three roads. The server fights it; the player signs up, arranges and watches.
// A member of KingdomManager.
#pragma once
#include <array>
#include <map>

#include "core/asked.h"
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "model/formation/formation_set.h"
#include "net/msg_listener.h"
#include "net/saved.h"
#include "schema/kingdom_war.wire.h"

namespace game {

enum class WarSituation { undecided = 0, enemyWon = 1, ownWon = 2 };

struct WarRoad {
    NFMsg::KingdomWarTower own{}, enemy{};
    NFMsg::KingdomWarCombat combat{};
    WarSituation situation = WarSituation::undecided;
    bool HasCombat() const { return !combat.own_player->name.empty() && !combat.enemy_player->name.empty(); }
};

struct KingdomWarFormationInfo {
    int index = 0, road = 0;  // road 0: on none
    Positions mListPos{};
};

class KingdomWar final : public IGameData {
public:
    static constexpr int roadCount = 3, formationCount = 3;  // both count from 1: upper, middle, lower
    static KingdomWar& Instance();                           // of the player who is signed in
    void Init() override;
    void Clear() override;

    // ---- its phases
    bool IsSign = false;
    std::int64_t war_match_time = 0, war_start_time = 0;  // the first is known until the second is
    bool IsMatched() const { return IsSign && war_start_time > 0; }
    bool IsMatchingOver() const;  // by the clock, and the server hasn't told more yet
    bool IsInWar() const;         // also after its end
    void QueryKingdomWar();
    void KingdomWarSign();
    engine::Action<> actionQueryWar;
    Asked told;  // how it stands; the last time, while actionQueryWar tells of the next
    engine::Action<const NFMsg::KingdomWarReportAck&> actionWarResult;

    // ---- the roads
    int OwnKingdomIcon = 0, EnemyKingdomIcon = 0;
    std::string EnemyKingdomName;
    static bool IsRoad(int road) { return road >= 1 && road <= roadCount; }
    static std::string RoadName(int road);
    const WarRoad& Road(int road) const { return roads_.at(std::size_t(road - 1)); }
    int CountRoads(WarSituation situation) const;
    void QueryKingdomWarRoad(int road, bool own);
    void QueryKingdomWarVideo(bool own);
    engine::Action<int> actionRefreshWar;                     // any number, not only a road
    engine::Action<int, WarSituation> actionWarCombatResult;  // who has won the fight on it
    engine::Action<const NFMsg::QueryWarRoadFormationAck&> actionQueryWarRoad;
    engine::Action<const NFMsg::KingdomWarVideoAck&> actionQueryWarVideo;

    // ---- the player's formations
    using Formations = std::vector<KingdomWarFormationInfo>;
    Formations WarFormationList() const;  // all three, also the empty ones
    Formations GetWarFormationByRoad(int road) const { return formationsBy(road, true); }
    Formations GetWarFormationByNoRoad(int road) const { return formationsBy(road, false); }
    int GetWarFormationRoad(int index) const;
    int GetWarFormationCount() const { return int(formations_->size()); }
    void SetKingdomWarFormation(const std::map<int, Positions>& formations);
    void SetKingdomWarRoad(int index, int road);
    engine::Action<int> actionWarFormationChange;  // 0: all of them

    // ---- scores
    static std::int64_t Fame(int kills, int survivals);
    void QueryReward();
    void KingdomWarSituation();
    void LoadWarPlayerRank();
    void QueryWarPlayerRank(std::int64_t player);  // his teams are asked for once
    void ClearPlayerRank() { mDicKingdomWarPlayerRank.clear(); }
    engine::Action<const NFMsg::KingdomWarDataAck&> actionQueryWarReward;
    engine::Action<const NFMsg::KingdomWarSituationAck&> actionQueryWarSituation;
    engine::Action<const NFMsg::LoadKingdomWarPlayerRankAck&> actionLoadWarPlayerRank;
    engine::Action<const NFMsg::QueryKingdomWarPlayerRankAck&> actionQueryWarPlayerRank;

private:
    template <class Ack> void passOn(engine::Action<const Ack&>& action);
    void OnKingdomWarSignAck(const NFMsg::KingdomWarSignAck& ack);
    void OnKingdomWarAck(const NFMsg::KingdomWarAck& ack);
    void OnKingdomWarTimeAck(const NFMsg::KingdomWarTimeAck& ack);
    void OnKingdomWarCombatResultAck(const NFMsg::KingdomWarCombatResultAck& ack);
    void OnKingdomWarReportAck(const NFMsg::KingdomWarReportAck& ack);
    void OnKingdomWarFormationAck(const NFMsg::KingdomWarFormationAck& ack);
    void OnKingdomWarRoadAck(const NFMsg::KingdomWarRoadAck& ack);
    void OnQueryKingdomWarPlayerRankAck(const NFMsg::QueryKingdomWarPlayerRankAck& ack);
    void loadFormations(const std::vector<NFMsg::KingdomWarFormation>& formations);
    Formations formationsBy(int road, bool onIt) const;

    std::array<WarRoad, roadCount> roads_;
    Saved<std::map<int, KingdomWarFormationInfo>> formations_;
    std::map<std::int64_t, NFMsg::QueryKingdomWarPlayerRankAck> mDicKingdomWarPlayerRank;
    MsgListener messages_;
};

}  // namespace game
