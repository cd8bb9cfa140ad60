// The boards as the server last told them. They hold messages; a mode wraps those that it needs to.
#pragma once
#include <map>

#include "schema/ranks.wire.h"

namespace game {

// A new type needs a board in RankBoards, an entry in All, and a case in both QueryRank and
// ClearRankQueryData.
enum class ServerRankType {
    mercenary = 0,
    arena = 1,
    eternal = 2,
    christmas = 3,
    VortalWarRank = 4,
    VortalWarHistory = 5,
    VortalWarData = 6,
    YuanDanRank = 7,
    JiaLanRank = 8,
    Service = 9,
    Competition = 10,
    Achieve = 11,
    Silent = 12,
    Origin = 13,
    FunGame = 14,
    FateBattle = 15,
    LegendContestHistory = 16,
    LegendContestRank = 17,
    GoddessRank = 18,
};

bool IsRecentAnswer(double stamp);  // younger than a minute; 0 never is

// What the manager can do with a board without knowing its rows: find it by type, judge its age
// and pass on likes. There is no default constructor, so a board can't exist without a type.
struct RankFullData {
    explicit RankFullData(ServerRankType type) : rankType(type) {}
    virtual ~RankFullData() = default;

    ServerRankType rankType;
    int myRank = 0;            // below 1: not ranked, or the board doesn't tell
    double lastQueryTime = 0;  // real time of the last answer; 0: stale

    bool IsRecent() const { return IsRecentAnswer(lastQueryTime); }
    // An empty board is never fresh, even a second after its answer, so queries that check this
    // ask again.
    bool IsFresh() const { return HasRows() && IsRecent(); }  // it may be shown again without asking
    virtual bool HasRows() const = 0;
    virtual void SetUpvote(std::int64_t player, int count) = 0;
};

// The player of a row, whatever its message calls him.
template <class Row> std::int64_t PlayerOfRow(const Row& row) {
    // Decided when compiled, for each kind of row. If a message had both fields, pid would win.
    if constexpr (requires { row.pid; })
        return row.pid;
    else
        return row.id;
}

// For rows without an upvote field the body compiles to nothing, so each board can offer
// SetUpvote. All rows of the player are changed, not just the first.
template <class Row> void SetUpvoteIn(std::vector<Row>& rows, std::int64_t player, int count) {
    if constexpr (requires(Row row) { row.upvote; })
        for (Row& row : rows)
            if (PlayerOfRow(row) == player) row.upvote = count;
}

template <class Row> struct RankRecord : RankFullData {
    using RankFullData::RankFullData;
    // Replaced as a whole by each answer, in the order that the handler chose.
    std::vector<Row> rankInfo;

    // Null if the player isn't on the board. The pointer leads into rankInfo and must not be kept
    // past the next answer or clearing.
    const Row* Find(std::int64_t player) const {
        for (const Row& row : rankInfo)
            if (PlayerOfRow(row) == player) return &row;
        return nullptr;
    }
    bool HasRows() const override { return !rankInfo.empty(); }
    void SetUpvote(std::int64_t player, int count) override { SetUpvoteIn(rankInfo, player, count); }
};

// A board that keeps what was asked about its players.
template <class Row, class Details> struct DetailedRankRecord : RankRecord<Row> {
    using RankRecord<Row>::RankRecord;
    // By player id. New rows don't empty it by themselves: the arena handler does so explicitly.
    std::map<std::int64_t, Details> playerQueryInfo;
};

struct MercenaryRankFullData : DetailedRankRecord<NFMsg::MsgMercenaryRank, NFMsg::MsgMercenaryHistory> {
    using DetailedRankRecord::DetailedRankRecord;
    // One less than the server sent.
    std::int64_t resetTime = 0;
};

struct ArenaRankFullData : DetailedRankRecord<NFMsg::MsgRank, NFMsg::ArenaRankPartnerQueryAck> {
    using DetailedRankRecord::DetailedRankRecord;
    // The leader, known from the sign-in on.
    std::string topName;
    int topIcon = 0;
    // 0 until a leader is known. The three are set together by SetArenaTop, at the sign-in and
    // with each arena answer that has rows.
    std::int64_t topId = 0;
};

struct AchieveRankFullData : RankRecord<NFMsg::MsgServiceRank> {
    using RankRecord::RankRecord;
    int cross = 0;  // 1: of all servers
};

// The general ranking. Both scopes share one time stamp.
struct ServiceRankFullData : RankFullData {
    using RankFullData::RankFullData;
    // The order of the fields matters: the handler of the reply fills them by position, as career,
    // partner, rank and rows.
    struct Scope {
        int career = 0, partnerid = 0;  // the filters; 0: none
        // The rank within this scope and these filters. The myRank of the board repeats that of
        // ownServer.
        int myRank = 0;
        std::vector<NFMsg::MsgServiceRank> rankInfo;
        // Both filters must be equal. Rows for career 2 with no partner don't serve a query for
        // career 2 with partner 15, though they may contain its players.
        bool Matches(int wantedCareer, int wantedPartner) const {
            return career == wantedCareer && partnerid == wantedPartner;
        }
    };
    Scope ownServer, allServers;

    // Any value but 0 means all servers, so a caller who needs exactly 0 or 1 has to check first.
    const Scope& Of(int cross) const { return cross ? allServers : ownServer; }
    // Rows in one scope are enough. It doesn't tell which scope has them, so LoadServiceRank looks
    // at the one it wants.
    bool HasRows() const override { return !ownServer.rankInfo.empty() || !allServers.rankInfo.empty(); }
    void SetUpvote(std::int64_t player, int count) override {
        // A player can be listed in both scopes, and his count must agree in both.
        SetUpvoteIn(ownServer.rankInfo, player, count);
        SetUpvoteIn(allServers.rankInfo, player, count);
    }
};

// A row of the board with room for what is asked later. A new board brings new rows, so both lists
// are empty again and have to be asked for anew.
struct VortalRankTeam : NFMsg::MsgVortalRankPartner {
    // Empty until they are asked for.
    std::vector<NFMsg::MsgVortalPFormation> FormationList_other{};
    // Left as it is by a reply whose list of partners is empty.
    std::vector<NFMsg::MsgFormationPartner> SignPartners{};
};

// Adds a place in a list to the server's statistics. On the board itself Rank stays 0, as only the
// copies are numbered.
struct VortalHeroData : NFMsg::MsgVortalWarPartner {
    int Rank = 0;  // in a list of GetVortalDataList
    // By battle size; 0 where the server left it out.
    int ShengLv(int type) const { return std::size_t(type) < shenglv.size() ? shenglv[std::size_t(type)] : 0; }
    int ChuZhan(int type) const { return std::size_t(type) < chuzhan.size() ? chuzhan[std::size_t(type)] : 0; }
};

// The player ids, if any, lie inside the nested messages and not in the row. Find therefore
// doesn't compile for the histories, and SetUpvote does nothing to them.
struct VortalHistoryData {
    NFMsg::VortalHistroyRecord history;
    std::vector<NFMsg::VortalHistroyPartner> partners;
};

struct LegendHistoryData {
    NFMsg::MsgLegendHistoryRecord history;
    std::vector<NFMsg::MsgLegendWarFormation> partners;
    std::vector<NFMsg::MsgLegendHistoryLogData> Logs;
};

using FormationPartners = std::vector<NFMsg::MsgFormationPartner>;
using EternalRankFullData = DetailedRankRecord<NFMsg::MsgEternalRank, FormationPartners>;
using CompetitionRankFullData = DetailedRankRecord<NFMsg::MsgCompetitionRank, NFMsg::QueryCompetitionRankPartnerAck>;
using VortalWarHistoryFullData = RankRecord<VortalHistoryData>;
using LegendWarHistoryFullData = RankRecord<LegendHistoryData>;

// One that was never answered is empty and stale.
struct RankBoards {
    // Each initialiser ties a board to its type. Two boards with the same type would hide the
    // second from GetRankFullData, which stops at the first match.
    MercenaryRankFullData mercenary{ServerRankType::mercenary};
    ArenaRankFullData arena{ServerRankType::arena};
    EternalRankFullData eternal{ServerRankType::eternal};
    RankRecord<NFMsg::MsgChristmasRank> christmas{ServerRankType::christmas};
    RankRecord<VortalRankTeam> vortalWar{ServerRankType::VortalWarRank};
    VortalWarHistoryFullData vortalHistory{ServerRankType::VortalWarHistory};
    RankRecord<VortalHeroData> vortalData{ServerRankType::VortalWarData};
    RankRecord<NFMsg::MsgYuanDanRank> yuanDan{ServerRankType::YuanDanRank};
    RankRecord<NFMsg::MsgJiaLanRank> jiaLan{ServerRankType::JiaLanRank};
    ServiceRankFullData service{ServerRankType::Service};
    CompetitionRankFullData competition{ServerRankType::Competition};
    AchieveRankFullData achieve{ServerRankType::Achieve};
    RankRecord<NFMsg::MsgSilentRank> silent{ServerRankType::Silent};
    RankRecord<NFMsg::MsgServiceRank> origin{ServerRankType::Origin};
    RankRecord<NFMsg::FunGameRankPlayer> funGame{ServerRankType::FunGame};
    RankRecord<NFMsg::MsgFateRankData> fateBattle{ServerRankType::FateBattle};
    LegendWarHistoryFullData legendHistory{ServerRankType::LegendContestHistory};
    RankRecord<NFMsg::MsgLegendWarRankData> legendContest{ServerRankType::LegendContestRank};
    RankRecord<NFMsg::MsgGoddessRank> goddess{ServerRankType::GoddessRank};

    // A board left out here would miss likes and the clearing of stamps, and could not be found by
    // type. The pointers lead into this object and must not outlive it.
    std::vector<RankFullData*> All() {
        return {&mercenary, &arena,      &eternal,       &christmas,     &vortalWar, &vortalHistory, &vortalData,
                &yuanDan,   &jiaLan,     &service,       &competition,   &achieve,   &silent,        &origin,
                &funGame,   &fateBattle, &legendHistory, &legendContest, &goddess};
    }
};

}  // namespace game
