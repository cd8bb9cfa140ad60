// The Vortal war: the opponents on offer, the day's counters, the player's ten formations, and the challenge that runs.
// A challenge is three battles of different sizes, which the server fights. Boards and history: RankManager.
#pragma once
#include <array>
#include <deque>
#include <optional>

#include "core/asked.h"
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "model/formation/formation_set.h"
#include "modes/vortal/vortal_records.h"
#include "net/msg_listener.h"
#include "net/saved.h"

namespace game {

struct VortalWarRankData;

class VortalWarManager final : public IGameData {
public:
    static inline VortalWarManager* Instance = nullptr;
    ~VortalWarManager() override;
    void Init() override;
    void Clear() override;

    void OpenVortalWarWindow();
    static std::int64_t SecondsToSeason();  // 0 or less: it has begun
    void RefreshDot();
    void ForgetQueries() { roundAsked_ = figuresAsked_ = {}; }  // the next ones go to the server

    // ---- the round
    int SeekJiFen = 0, SeekRank = 0;     // points, and place
    int SeekCount = 0, CanBuyCount = 0;  // left today: challenges, and purchases of more
    int SeekFreeCount = 0;               // free refreshes left
    int SeekUseZSCount = 0;              // paid refreshes used
    int LianShengCount = 0;              // wins in a row
    bool SeekIsAuto = false;
    std::int64_t seekRefreshtimer = 0;  // when the counters start anew

    void VortalSeekQuery();  // tells at once of a round that is still current
    void VortalSeekRefresh(), VortalSeekAuto(), BuySeekCount();
    void VortalSeekOtherArray(std::int64_t id);  // tells at once of formations that are known
    engine::Action<> actionQuerySeek, actionSendRefreshSeek, actionRefreshSeekAuto, actionChangeBuyCount;
    engine::Action<std::int64_t> actionOtherArraySeek;

    const std::vector<VortalWarTeamInfo>& ListSeekTeam() const { return mListSeekTeam; }
    const VortalWarTeamInfo* GetSeekTeam(std::int64_t id) const;
    const VortalWarTeamInfo* NowInBattleTeam() const;  // none: no challenge runs
    VortalWarTeamInfo GetMineSeekTeam() const;

    // ---- the challenge
    void VortalSeekCombat(std::int64_t id);
    std::int64_t seektimer = 0;  // when it began
    const std::vector<VortalBattleHistory>& BattleResults() const { return mListSeekBattleEnd; }
    bool IsChallengeComplete() const { return std::ssize(mListSeekBattleEnd) >= Vortal::battlesOfChallenge; }
    engine::Action<> actionRefreshBattle, actionBattleEnd, actionShowReport;
    int BattleReportCount() const { return int(mListVortalReport.size()); }
    std::optional<NFMsg::MsgVortalBattleReport> GetNextReport();
    static void WatchVideo(const std::string& id);

    // ---- the player's formations, by battle type
    using Formations = std::array<Positions, Vortal::battleTypes>;
    void VortalFormationQuery();
    const Formations& GetAllFormationInfo(bool isDef) const { return isDef ? *defence_ : *attack_; }
    bool CheckFormationIsFull(bool isDef) const;  // none of them is empty
    void SetFormation(const Formations& formations, bool isDef);
    engine::Action<> actionFormationChange;

    // ---- points
    void VortalIntegralQuery();  // tells at once of figures that are still current
    engine::Action<const std::vector<int>& /*figures*/, const std::vector<int>& /*heroes*/> actionIntegralQuery;
    static const VortalWarRankData* GetVortalWarRankData(int points);  // none: no band holds them
    static const VortalWarRankData* GetNextRank(const VortalWarRankData* band);
    const VortalWarRankData* GetMyVortalWarRankData() const { return GetVortalWarRankData(SeekJiFen); }

private:
    void OnLoadVortalSeekAck(const NFMsg::VortalSeekAck& ack);
    void OnLoadVortalSeekGetAck(const NFMsg::VortalSeekGetAck& ack);
    void OnLoadVortalSeekOtherArrayAck(const NFMsg::VortalSeekOtherArrayAck& ack);
    void OnLoadVortalSeekCombatAck(const NFMsg::VortalSeekCombatAck& ack);
    void OnLoadVortalSeekAutoAck(const NFMsg::VortalSeekAutoAck& ack);
    void OnLoadVortalIntegralQueryAck(const NFMsg::VortalIntegralQueryAck& ack);
    void OnVortalFormationAck(const NFMsg::VortalFormationAck& ack);
    void OnVortalSeekBattleReport(const NFMsg::VortalSeekBattleReportAck& ack);
    void OnVortalBattleEndAck(const NFMsg::VortalBattleEndAck& ack);
    void OnVortalBuyCountAck(const NFMsg::VortalBuyCountAck& ack);

    VortalWarTeamInfo* findOpponent(std::int64_t id);
    VortalWarTeamInfo* expectOpponent(std::int64_t id);
    void setOffer(const std::vector<NFMsg::MsgVortalWarTeam>& teams, int freeRefreshes, int paidRefreshes);
    void setChallenges(int used, int bought);
    void ResetFormationMark() const;

    std::vector<VortalWarTeamInfo> mListSeekTeam;
    Saved<Formations> defence_, attack_;
    std::vector<VortalBattleHistory> mListSeekBattleEnd;  // one a battle type
    std::deque<NFMsg::MsgVortalBattleReport> mListVortalReport;
    std::vector<int> mListIntergral, mListZhaoPai;  // the figures of the points page, and the heroes used most
    Asked roundAsked_, figuresAsked_;
    bool isQueryFormation = false;  // the formations have come once
    MsgListener messages_;
};

}  // namespace game
