// The seasonal peak tournament, which the server plays by itself: its season, and the questions about it.
#pragma once
#include <optional>

#include "core/game_data.h"
#include "doors/fwd.h"
#include "doors/top_player.h"
#include "model/formation/formation_info.h"
#include "net/msg_listener.h"
#include "net/saved.h"
#include "schema/peak.wire.h"

namespace game {

struct RewardData;

enum class PeakType { None = 0, Ready = 1 /* sign-up */, Qualify = 2, Eliminate = 3, Finals = 4, End = 5 };

class PeakManager final : public IGameData {
public:
    static inline PeakManager* Instance = nullptr;
    ~PeakManager() override;
    void Init() override;
    void Clear() override;

    // ---- the season
    void QueryPeak();
    void QueryRank();                 // of the last season, before the next one opens
    engine::Action<> actionLoadPeak;  // the season or the ranking has come

    const NFMsg::LoadPeakAck& Season() const { return season_; }  // for its times
    PeakType NowPeakType() const;                                 // moves with the clock
    bool IsBetweenSeasons() const { return NowPeakType() == PeakType::None && PeakIndex() > 0; }
    bool ShowsResults() const { return NowPeakType() == PeakType::None || NowPeakType() == PeakType::End; }
    int PeakIndex() const { return season_.index >= 1 ? season_.index : lastIndex; }
    bool IsPlayer() const { return season_.isInMatch == 1; }                // in the finals
    bool IsEliminate() const { return season_.eliminate >= season_.type; }  // before them: he is still in
    bool IsSign() const;
    bool SkipQualify() const { return season_.sign_count < 4096; }
    PartnerPtr PeakPartner();  // the hero who presents the season; may be none
    static std::vector<const RewardData*> GetAwardList(PeakType stage);
    const std::vector<NFMsg::MsgPeakPlayer>& ChampionList() const { return mChampionList; }  // the best first
    const TopPlayer& Top() const { return top_; }

    // ---- the player's part
    void QueryPeakMatch();  // the answer opens his bracket
    void SetFormation(const std::vector<NFMsg::MsgFormationPos>& positions);
    std::optional<FormationInfo> GetFormation() const;  // the tournament's own, else one that he has saved
    engine::Action<> actionFormationChange;

    // ---- the finalists
    using Players = std::vector<NFMsg::MsgPeakPlayer>;
    using Heroes = std::vector<NFMsg::MsgFormationPartner>;
    void QuerySupport(), SetSupport(std::int64_t playerId);
    void QuerySupportPlayer(std::int64_t playerId), QueryRankPlayer(std::int64_t playerId);
    std::int64_t SupportID = 0;  // whom the player supports
    engine::Action<> actionSupport;
    engine::Action<const Players&> actionQuerySupport;
    engine::Action<std::int64_t, const Heroes&> actionQuerySupportPlayer, actionQueryRankPlayer;

    // ---- past seasons
    void QueryPeakChampion(), QueryPeakChampionList(int id), QueryPeakHistory(), QueryPeakHistoryList(int index);
    engine::Action<const std::vector<NFMsg::MsgPeakChampion>&> actionQueryPeakChampion;
    engine::Action<const NFMsg::LoadPeakChampionListAck&> actionQueryPeakChampionPlayer;
    engine::Action<int /*seasons*/> actionQueryPeakHistoryIndex;
    engine::Action<const NFMsg::QueryPeakHistoryMatchAck&> actionQueryPeakHistoryMatch;

private:
    void listenToFinalists(), listenToPastSeasons();
    void OnLoadPeakAck(const NFMsg::LoadPeakAck& ack);
    void setRanking(Players players);

    NFMsg::LoadPeakAck season_;
    int lastIndex = 0;
    Saved<std::vector<NFMsg::MsgFormationPos>> formation_;
    Players mChampionList;
    TopPlayer top_;
    PartnerPtr mParnter;
    MsgListener messages_;
};

}  // namespace game
