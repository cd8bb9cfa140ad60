// The Legend contest: a ladder of challenges between three teams a side, then finals in groups, with bets on their
// matches. The server fights all battles and says which stage it is. Board and history: RankManager.
#pragma once
#include <map>
#include <memory>
#include <optional>

#include "core/game_data.h"
#include "engine/base/signal.h"
#include "modes/legend/legend_records.h"
#include "net/msg_listener.h"
#include "net/saved.h"

namespace game {

class LegendContestManager final : public IGameData {
public:
    using Team = std::vector<NFMsg::MsgFormationPartner>;

    static inline LegendContestManager* Instance = nullptr;
    ~LegendContestManager() override;
    void Init() override;
    void Clear() override;

    // ---- the player's standing
    int Point = 0, Rank = 0;
    int CurPartnerLimit = 0;  // heroes in a team
    bool IsFinal = false;
    void QueryLegendContest();
    engine::Action<> OnRefreshCombat, OnDefNotSet;  // its two answers
    bool ShowDot() const;

    // ---- opponents
    int FreeRefreshTimes = 0, PaidRefreshTimes = 0;  // used
    std::vector<LegendPlayer> GetPlayers() const;    // the best first
    const LegendPlayer* GetPlayer(std::int64_t id) const;
    void ReqRefresh();
    int GetCurRefreshCost() const;
    engine::Action<> OnRefreshPlayers;
    void ReqPlayerFormation(std::int64_t id);  // tells at once of teams that are known; nothing in the finals
    Team GetPlayerPartners(std::int64_t id, int index) const;
    engine::Action<> OnRefreshPlayerFormation;

    // ---- the player's teams
    const LegendFormations& GetMyFormations(bool isDef) const { return isDef ? teams_->defence : teams_->attack; }
    static Team GetMyMsgPartners(const Positions& positions);  // a hero that he hasn't is an empty place
    bool IsDefenceShort() const;                               // a team has a free place
    // With an opponent: as the attack, for a challenge. With 0: as the defence.
    void ReqSaveFormation(std::int64_t pid, const LegendFormations& formations);
    bool ReqSaveFormationOrder(bool isDef, const LegendFormations& formations);  // false: it has said why not
    void ReqChangeFormationOrder(bool isDef, const std::vector<int>& newIndexes);
    engine::Action<bool /*isDef*/> OnFormationInfoUpdate;

    // ---- the challenge
    int ChallengeTimes = 0;  // used
    bool IsCombating = false;
    std::int64_t CurPid() const { return challenged_ ? challenged_->id : 0; }  // for whom the attack was saved
    void Challenge();                                                          // him; the answer opens the series
    engine::Action<> OnChallengeBegins;
    static int WinGetJJJF();  // the points that a win brings
    engine::Action<bool /*won*/> OnCombatRoundEnd;
    engine::Action<const LegendResult&> OnCombatResult;

    // ---- the finals
    int MyGroupNum = 0;  // 0: he plays in none
    int Session = 0;
    std::int64_t NextRoundTime = 0;
    bool IsInFinalRank() const { return IsFinal && MyGroupNum >= 1; }
    std::vector<RewardPtr> GetMyGroupReward() const;
    void ReqQueryLegendFinalGroup(int gIndex);
    std::vector<NFMsg::MsgLegendFinalGroup> GetFinalGroups(int index) const;  // its matches, in their order
    engine::Action<int /*group*/> OnQueryFinalGroup;
    void ReqQueryLegendFinalGroupHistory(const std::string& vidID);
    engine::Action<const LegendSeries&> OnQueryFinalVSGroupHistory;

    // ---- bets
    bool ShowBetDot = false;
    void QueryLegendBetGroups();
    const std::vector<NFMsg::MsgLegendBetGroup>& BetGroups() const { return betGroups; }
    void ReqLegendFinalBet(std::int64_t playerID);
    engine::Action<> OnQueryBetGroups;
    engine::Action<std::int64_t /*player*/> OnBetted;

private:
    void AckLegendContest(const NFMsg::QueryLegendWarAck& ack);
    void AckLegendContestFinal(const NFMsg::QueryLegendWarFinalAck& ack);
    void AckLegendCheckDefFormation(const NFMsg::LegendCheckDefFormationAck& ack);
    void AckRefresh(const NFMsg::LegendWarRefreshAck& ack);
    void AckPlayerFormation(const NFMsg::LegendWarFormationQueryAck& ack);
    void AckSaveFormation(const NFMsg::LegendWarFormationSaveAck& ack);
    void AckChangeFormationOrder(const NFMsg::LegendWarOrderAck& ack);
    void AckChallenge(const NFMsg::LegendWarChallengeAck& ack);
    void AckLegendWarCombat(const NFMsg::LegendWarCombatAck& ack);
    void AckLegendWarCombatResult(const NFMsg::LegendWarCombatResultAck& ack);
    void AckQueryLegendFinalGroup(const NFMsg::QueryLegendFinalGroupAck& ack);
    void AckQueryLegendFinalGroupHistory(const NFMsg::QueryLegendFinalGroupHistoryAck& ack);
    void AckQueryLegendBetGroups(const NFMsg::QueryLegendBetGroupsAck& ack);
    void AckLegendFinalBet(const NFMsg::LegendFinalBetAck& ack);

    bool save(bool isDef, const LegendFormations& formations);  // false: it has said why not
    void pushDot() const;

    struct Teams {
        LegendFormations defence, attack;
        bool defenceSaved = false;  // last; else the attack was
        LegendFormations& Of(bool isDef) { return isDef ? defence : attack; }
    };
    std::vector<LegendPlayer> players_;
    std::map<std::int64_t, std::map<int, Team>> dicPlayerFormations;
    Saved<Teams> teams_;
    std::optional<LegendPlayer> challenged_;  // as he was at the save
    std::map<int, std::vector<NFMsg::MsgLegendFinalGroup>> dicGroups;
    std::vector<NFMsg::MsgLegendBetGroup> betGroups;
    Saved<std::int64_t> bet_;  // the player whom the latest answered one supports
    MsgListener messages_;
    std::shared_ptr<void> signedIn_;  // web replies to an earlier sign-in are dropped
};

}  // namespace game
