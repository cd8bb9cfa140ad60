// What the game server says of boards and of their players.
#include <algorithm>

#include "core/game_time.h"
#include "core/logging.h"
#include "player/team_manager.h"
#include "social/ranks/rank_manager.h"
#include "wire/message.h"

namespace game {
namespace {

// Row{message} copies the message into the base of the wrapper and leaves the wrapper's own
// members at their defaults. A VortalRankTeam thus starts without formations, and a VortalHeroData
// with Rank 0.
template <class Row, class Message> std::vector<Row> wrappedRows(const std::vector<Message>& messages) {
    std::vector<Row> rows;
    for (const Message& message : messages) rows.push_back(Row{message});
    return rows;
}

// Takes the rows by value, so the const message of the caller stays as it came. The key may be a
// lambda or a pointer to a member, and rows with equal keys keep the server's order.
template <class Row, class Key> std::vector<Row> sortedRows(std::vector<Row> rows, Key key) {
    std::ranges::stable_sort(rows, {}, key);
    return rows;
}

}  // namespace

// The common end of nearly all board replies: stamp, rank and rows are stored first and the signal
// comes last, because listeners read the board from inside it. Without a myRank the earlier one
// stays, which is 0 for a board whose replies never bring one. The two boards of the Vortal war
// have signals of their own and don't raise actionRankUpdate.
template <class Row> void RankManager::fill(RankRecord<Row>& board, std::vector<Row> rows, std::optional<int> myRank) {
    board.lastQueryTime = GameTime::Time();
    board.myRank = myRank.value_or(board.myRank);
    board.rankInfo = std::move(rows);
    if (board.rankType == ServerRankType::VortalWarRank) return actionQueryRank();
    if (board.rankType == ServerRankType::VortalWarData) return actionDataQuery();
    actionRankUpdate(board.rankType);
}

// ---- boards

void RankManager::listenToBoards() {
    using namespace NFMsg;
    // These replies need more than a plain fill: sorting, a leader, a reset time or two scopes.
    // The simple ones follow as lambdas.
    messages_.Register(this, &RankManager::OnArenaRankQueryAck, &RankManager::OnMercenaryRankQueryAck,
                       &RankManager::OnEternalRankQueryAck, &RankManager::OnLoadAllServiceRankAck);
    // Taken as raw text and not as a message, since the payload isn't always a record.
    messages_.Register<FunGameRankAck>([this](std::string_view payload) { OnFunGameRankAck(payload); });
    messages_.Register<ChristmasRankAck>([this](const ChristmasRankAck& ack) { fill(boards_.christmas, ack.ranks); });
    messages_.Register<YuanDanRankAck>([this](const YuanDanRankAck& ack) { fill(boards_.yuanDan, ack.ranks); });
    messages_.Register<JiaLanRankAck>(
        [this](const JiaLanRankAck& ack) { fill(boards_.jiaLan, ack.ranks, ack.mylevel); });
    messages_.Register<GoddessRankAck>(
        [this](const GoddessRankAck& ack) { fill(boards_.goddess, ack.ranks, ack.myrank); });
    messages_.Register<SilentRankAck>(
        [this](const SilentRankAck& ack) { fill(boards_.silent, ack.rankInfo, ack.myRank); });
    messages_.Register<TreeRankQueryAck>(
        [this](const TreeRankQueryAck& ack) { fill(boards_.origin, ack.ranks, ack.myrank); });
    messages_.Register<CompetitionRankAck>(
        [this](const CompetitionRankAck& ack) { fill(boards_.competition, ack.rankInfo, ack.myRank); });
    messages_.Register<QueryLegendWarRankAck>(
        [this](const QueryLegendWarRankAck& ack) { fill(boards_.legendContest, ack.datas); });
    // Wrapped, because the board also keeps formations and partners that arrive later in a reply
    // of their own.
    messages_.Register<VortalRankQueryAck>(
        [this](const VortalRankQueryAck& ack) { fill(boards_.vortalWar, wrappedRows<VortalRankTeam>(ack.partners)); });
    messages_.Register<VortalDataQueryAck>(
        [this](const VortalDataQueryAck& ack) { fill(boards_.vortalData, wrappedRows<VortalHeroData>(ack.partners)); });
    messages_.Register<AchieveRankQueryAck>([this](const AchieveRankQueryAck& ack) {
        // Set before fill, which raises the signal: a listener would otherwise see the new rows
        // under the old scope.
        boards_.achieve.cross = ack.cross;
        fill(boards_.achieve, ack.ranks, ack.myrank);
    });
    messages_.Register<FateBattleRankDataAck>(
        [this](const FateBattleRankDataAck& ack) { fill(boards_.fateBattle, ack.data, ack.my_rank); });
}

// The leader is the first row as the server sent it, read before the sort may move it. An empty
// reply leaves the leader known so far.
void RankManager::OnArenaRankQueryAck(const NFMsg::ArenaRankQueryAck& ack) {
    if (!ack.rankInfo.empty()) SetArenaTop(ack.rankInfo[0].name, ack.rankInfo[0].icon, ack.rankInfo[0].id);
    // Teams asked about under the old board are forgotten before fill raises its signal, so that a
    // listener who asks for one at once gets a new answer.
    boards_.arena.playerQueryInfo.clear();
    // Pairs compare by frontMyRank first and by nowRank second: rows (1, 3), (0, 5) and (0, 2) end
    // up as (0, 2), (0, 5), (1, 3).
    const auto order = [](const NFMsg::MsgRank& row) { return std::pair(row.frontMyRank, row.nowRank); };
    fill(boards_.arena, sortedRows(ack.rankInfo, order), ack.myRank);
}

void RankManager::OnMercenaryRankQueryAck(const NFMsg::MercenaryRankQueryAck& ack) {
    // Kept one below the server's figure: 1000 is stored as 999. It is set before fill so that
    // listeners find it with the new rows.
    boards_.mercenary.resetTime = ack.resetTime - 1;
    fill(boards_.mercenary, sortedRows(ack.rankInfo, &NFMsg::MsgMercenaryRank::rank), ack.myRank);
}

void RankManager::OnEternalRankQueryAck(const NFMsg::EternalRankQueryAck& ack) {
    fill(boards_.eternal, sortedRows(ack.players, &NFMsg::MsgEternalRank::rank), ack.myRank);
}

// For an empty board the server sends the player's id in place of a record.
void RankManager::OnFunGameRankAck(std::string_view payload) {
    NFMsg::FunGameRankAck ack;
    // The id is compared first, so it never reaches the parser. It leaves ack as constructed, and
    // the board is filled with no rows. A payload that fails to parse changes nothing and raises
    // no signal.
    if (payload != std::to_string(TeamManager::Instance->id) && !wire::Deserialize(ack, payload))
        return Debuger::LogError("the FunGame board can't be read");
    fill(boards_.funGame, ack.player);
}

// Doesn't go through fill, as this board holds two scopes in place of one list. Only the scope
// named in the reply is replaced, and the braces follow the order of the fields in Scope. The
// other scope keeps its rows, but it shares the new time stamp.
void RankManager::OnLoadAllServiceRankAck(const NFMsg::LoadAllServiceRankAck& ack) {
    ServiceRankFullData& board = boards_.service;
    board.lastQueryTime = GameTime::Time();
    (ack.cross ? board.allServers : board.ownServer) = {ack.career, ack.partner, ack.myrank, ack.ranks};
    // The rank of the board as a whole is that on the player's own server, even when the reply was
    // about all servers.
    board.myRank = board.ownServer.myRank;
    actionRankUpdate(ServerRankType::Service);
}

// ---- their players

void RankManager::listenToDetails() {
    using namespace NFMsg;
    messages_.Register(this, &RankManager::OnArenaRankPartnerQueryAck, &RankManager::OnVortalRankPartnerAck);
    // The stored copy gets the time stamp that QueryServiceRank checks later. Listeners are given
    // the reply itself, without that stamp.
    messages_.Register<QueryServiceRankAck>([this](const QueryServiceRankAck& ack) {
        (mDicPlayerInfo[ack.id] = ack).lastQueryTime = GameTime::Time();
        actionQueryServiceRank(ack.id, ack);
    });
    messages_.Register<QueryServiceRankPartnerAck>([this](const QueryServiceRankPartnerAck& ack) {
        (mDicPlayerPartnerInfo[ack.id] = ack).lastQueryTime = GameTime::Time();
        actionQueryServiceRankPartner(ack.id, ack);
    });
    // Stored before the signal, so QueryCompetitionPlayer can tell of this player again without a
    // request.
    messages_.Register<QueryCompetitionRankPartnerAck>([this](const QueryCompetitionRankPartnerAck& ack) {
        boards_.competition.playerQueryInfo[ack.id] = ack;
        actionQueryCompetitionRank(ack.id, ack.name, ack.partners);
    });
    // Not stored, nor is the reply below: FunGamePlayerRank and QueryFateBattlePlayer send a
    // request each time.
    messages_.Register<FunGameRankQueryPlayerAck>([this](const FunGameRankQueryPlayerAck& ack) {
        actionQueryFunGameRank(ack.id, ack.name, ack.partners, ack.skills);
    });
    messages_.Register<FateBattlePlayerDataAck>([this](const FateBattlePlayerDataAck& ack) {
        actionQueryFateBattlePlayer(ack.id, ack.name, ack.partners, ack.configs);
    });
}

// Also called by QueryArenaRankPartner with a stored reply, which is then assigned to itself. The
// reply brings no name to the listeners, so it is looked up among the rows, and is empty for a
// player who isn't on the board.
void RankManager::OnArenaRankPartnerQueryAck(const NFMsg::ArenaRankPartnerQueryAck& ack) {
    boards_.arena.playerQueryInfo[ack.id] = ack;
    const NFMsg::MsgRank* row = boards_.arena.Find(ack.id);
    actionQueryArenaRankPartner(ack.id, row ? row->name : "", ack.partners);
}

void RankManager::OnVortalRankPartnerAck(const NFMsg::VortalRankPartnerAck& ack) {
    auto& teams = boards_.vortalWar.rankInfo;
    // The player may have left the board since the request. Then nothing is stored, but the signal
    // still goes out.
    if (const auto team = std::ranges::find(teams, ack.id, &VortalRankTeam::id); team != teams.end()) {
        // An empty list doesn't overwrite what is known, so a reply with formations alone keeps
        // the partners stored before.
        if (!ack.formations.empty()) team->FormationList_other = ack.formations;
        if (!ack.partners.empty()) team->SignPartners = ack.partners;
    }
    actionRankPartner();
}

}  // namespace game
