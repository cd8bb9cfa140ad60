// The boards of all modes, and the cards of the players on them. A page asks, and reads the board when it hears of it:
//     whileOpen += RankManager::Instance->actionRankUpdate.add([this](ServerRankType type) { ... });
//     for (const auto& row : RankManager::Instance->Boards().jiaLan.rankInfo) ...
// views/rank_page.h does that for its heirs. Sources: rank_manager (queries), rank_answers, rank_web.
#pragma once
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "net/msg_listener.h"
#include "social/ranks/rank_records.h"

namespace game {

class RankManager final : public IGameData {
public:
    static inline RankManager* Instance = nullptr;
    ~RankManager() override;
    void Init() override;
    void Clear() override;

    // ---- boards. Their rows follow the player's likes.
    const RankBoards& Boards() const { return boards_; }
    const RankFullData* GetRankFullData(ServerRankType type);  // none: it is no type
    bool IsFresh(ServerRankType type);                         // has rows, and is younger than a minute
    engine::Action<ServerRankType> actionRankUpdate;           // of all but the two of the Vortal war
    engine::Action<> actionQueryRank, actionDataQuery;         // its ranking, its heroes' statistics

    // Always asks. Not for the histories, nor for the general, achievement and origin boards.
    void QueryRank(ServerRankType type, int level = 1, int isEndless = 0);
    // These tell of a fresh board at once, and ask for any other.
    void QueryVortalWarRank(), QueryVortalWarData(), QueryLegendWarRank(), QueryOriginRank();
    void QueryAchieveRank(int cross);
    void LoadServiceRank(int cross, int career, int partner);

    void ClearRankQueryTime();                     // a battle has changed them: all are stale, and keep their rows
    void ClearRankQueryData(ServerRankType type);  // forgets what was asked about its players, or else its rows
    void SetArenaTop(const std::string& name, int icon, std::int64_t id);

    // ---- cards
    void QueryPlayerTip(std::int64_t player);  // always asks
    void QueryServiceRank(std::int64_t id, int cross);
    void QueryServiceRankPartner(std::int64_t id, int cross, int partnerID);
    engine::Action<std::int64_t, const NFMsg::QueryServiceRankAck&> actionQueryServiceRank;
    engine::Action<std::int64_t, const NFMsg::QueryServiceRankPartnerAck&> actionQueryServiceRankPartner;

    // ---- the heroes of a row's player
    using TeamAction = engine::Action<std::int64_t, const std::string& /*name*/, const FormationPartners&>;
    void QueryArenaRankPartner(std::int64_t player);
    void QueryCompetitionPlayer(std::int64_t player);
    void QueryEternalRankPartner(std::int64_t player, int type);
    TeamAction actionQueryArenaRankPartner, actionQueryCompetitionRank, actionQueryEternalRankPartner;

    void QueryMercenaryRankPartner(std::int64_t player, int level, int endless);
    engine::Action<std::int64_t, const NFMsg::MsgMercenaryHistory&> actionQueryMercenaryRankPartner;
    void FunGamePlayerRank(std::int64_t player);
    engine::Action<std::int64_t, const std::string&, const std::vector<int>& /*heroes*/,
                   const std::vector<int>& /*skills*/>
        actionQueryFunGameRank;
    void QueryFateBattlePlayer(std::int64_t player);
    engine::Action<std::int64_t, const std::string&, const FormationPartners&, const std::vector<int>& /*buffs*/>
        actionQueryFateBattlePlayer;

    // ---- the Vortal war
    void VortalRankPartnerQuery(std::int64_t player);
    engine::Action<> actionRankPartner;
    const VortalRankTeam* GetRankTeam(std::int64_t player) const { return boards_.vortalWar.Find(player); }
    enum class VortalSort { WinsFalling = 1, WinsRising = 2, FightsFalling = 3, FightsRising = 4 };
    std::vector<VortalHeroData> GetVortalDataList(int battleType, VortalSort sort) const;  // those who fought in it

    // ---- the player's own fights, newest first. What is stored is told at once, and again with the reply.
    void QueryVortalHistory(), QueryLegendHistory();
    engine::Action<const VortalWarHistoryFullData&> actionQueryVortalWarHistory;
    engine::Action<const LegendWarHistoryFullData&> actionQueryLegendWarHistory;

    // ---- the replies of the web service. What can't be read is logged and left out.
    void UpdateMercenaryRankPartner(std::int64_t player, std::string_view reply);
    void UpdateEternalRankPartner(std::string_view reply);
    void UpdateVortalWarHistory(std::string_view reply);
    void UpdateLegendWarHistory(std::string_view reply);

private:
    void listenToBoards(), listenToDetails();
    template <class Row> void fill(RankRecord<Row>& board, std::vector<Row> rows, std::optional<int> myRank = {});
    void OnArenaRankQueryAck(const NFMsg::ArenaRankQueryAck& ack);
    void OnMercenaryRankQueryAck(const NFMsg::MercenaryRankQueryAck& ack);
    void OnEternalRankQueryAck(const NFMsg::EternalRankQueryAck& ack);
    void OnFunGameRankAck(std::string_view payload);
    void OnLoadAllServiceRankAck(const NFMsg::LoadAllServiceRankAck& ack);
    void OnArenaRankPartnerQueryAck(const NFMsg::ArenaRankPartnerQueryAck& ack);
    void OnVortalRankPartnerAck(const NFMsg::VortalRankPartnerAck& ack);
    void tellEternalTeam(std::int64_t player, const FormationPartners& team);

    RankBoards boards_;
    std::map<std::int64_t, NFMsg::QueryServiceRankAck> mDicPlayerInfo;
    std::map<std::int64_t, NFMsg::QueryServiceRankPartnerAck> mDicPlayerPartnerInfo;
    MsgListener messages_;
    engine::Subscriptions heard_;
    std::shared_ptr<void> signedIn_;  // web replies to an earlier sign-in are dropped
};

}  // namespace game
