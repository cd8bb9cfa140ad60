/*
 * Asks the server for boards and for the players on them, and answers from memory where it can. A
 * cached query looks in boards_ or in a map of cards, raises the matching signal if the stored
 * answer will do, and otherwise sends a request. The handlers registered by Init store the reply
 * and raise the same signal. A stored answer is told before the query returns, so a listener must
 * be attached before it asks. Clear drops the boards and stops the listening until Init runs
 * again.
 */
#include "social/ranks/rank_manager.h"

#include <algorithm>

#include "core/game_time.h"
#include "doors/social.h"
#include "net/msg_manager.h"
#include "net/network_manager.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "schema/login.wire.h"

namespace game {

static const GameDataEntry<RankManager> rankManagerEntry{"RankManager"};

// A stamp of 100 is recent at 159 and no longer at 160. The test for 0 comes first, as a cleared
// stamp would otherwise pass for recent during the first minute of the clock.
bool IsRecentAnswer(double stamp) {
    constexpr float reuseSeconds = 60;
    return stamp > 0 && GameTime::Time() - stamp < reuseSeconds;
}

RankManager::~RankManager() {
    // A later manager may already have taken the place, and its pointer must survive the end of
    // this one.
    if (Instance == this) Instance = nullptr;
}

void RankManager::Init() {
    Instance = this;
    // A new token for each sign-in. Clear lets go of it, which is how a late web reply can tell
    // that its sign-in is over.
    signedIn_ = std::make_shared<bool>();
    listenToBoards();
    listenToDetails();
    heard_ += MsgManager::Instance->actionLoadUserEnd.add([this](const NFMsg::LoadUserEndAck& ack, bool) {
        SetArenaTop(ack.arena_top_name, ack.arena_top_icon, ack.arena_top_id);
    });
    // A player can stand on several boards, so the new count goes to all of them. Boards without
    // him, or without likes in their rows, stay as they are.
    heard_ += TeamManager::Instance->services->actionPlayerUpvote.add([this](std::int64_t player, int count) {
        for (RankFullData* board : boards_.All()) board->SetUpvote(player, count);
    });
}

void RankManager::Clear() {
    // The fresh RankBoards gives each board its type again, with no rows and a stamp of 0.
    boards_ = {};
    messages_.UnRegisterAll();
    heard_.clear();
    signedIn_.reset();
}

// ---- boards

const RankFullData* RankManager::GetRankFullData(ServerRankType type) {
    // The pointer leads to a member of boards_, so it stays good through new answers and Clear,
    // though the rows behind it change.
    for (const RankFullData* board : boards_.All())
        if (board->rankType == type) return board;
    return nullptr;
}

bool RankManager::IsFresh(ServerRankType type) {
    const RankFullData* board = GetRankFullData(type);
    return board && board->IsFresh();
}

// The level counts for the mercenary and eternal boards only, and isEndless for the mercenary one.
// Replies come back through the handlers in listenToBoards.
void RankManager::QueryRank(ServerRankType type, int level, int isEndless) {
    constexpr int endlessLevel = 10;
    using enum ServerRankType;
    switch (type) {
        case mercenary:
            // An endless request replaces the caller's level: level 3 with isEndless 1 is sent as
            // level 10, and with isEndless 0 as level 3.
            return Send(
                NFMsg::MercenaryRankQueryReq{.level = isEndless == 1 ? endlessLevel : level, .endless = isEndless});
        case arena: return Send(NFMsg::ArenaRankQueryReq{});
        case eternal: return Send(NFMsg::EternalRankQueryReq{.level = level});
        case christmas: return Send(NFMsg::ChristmasRankReq{});
        case VortalWarRank: return Send(NFMsg::VortalRankQueryReq{});
        case VortalWarData: return Send(NFMsg::VortalDataQueryReq{});
        case YuanDanRank: return Send(NFMsg::YuanDanRankReq{});
        case JiaLanRank: return Send(NFMsg::JiaLanRankReq{});
        case Competition: return Send(NFMsg::CompetitionRankReq{});
        case Silent: return Send(NFMsg::SilentRankReq{});
        case FunGame: return Send(NFMsg::FunGameRankReq{});
        case FateBattle: return Send(NFMsg::FateBattleRankDataReq{});
        case LegendContestRank: return Send(NFMsg::QueryLegendWarRankReq{});
        case GoddessRank: return Send(NFMsg::GoddessRankReq{});
        // Nothing is sent for these, since they have queries of their own. There is no default
        // label, so a compiler that warns of unhandled values points here when a type is added.
        case VortalWarHistory:
        case Service:
        case Achieve:
        case Origin:
        case LegendContestHistory: return;
    }
}

void RankManager::QueryVortalWarRank() {
    if (boards_.vortalWar.IsFresh()) return actionQueryRank();
    QueryRank(ServerRankType::VortalWarRank);
}

void RankManager::QueryVortalWarData() {
    if (boards_.vortalData.IsFresh()) return actionDataQuery();
    QueryRank(ServerRankType::VortalWarData);
}

void RankManager::QueryLegendWarRank() {
    if (boards_.legendContest.IsFresh()) return actionRankUpdate(ServerRankType::LegendContestRank);
    QueryRank(ServerRankType::LegendContestRank);
}

void RankManager::QueryOriginRank() {
    if (boards_.origin.IsFresh()) return actionRankUpdate(ServerRankType::Origin);
    // Sent directly, because QueryRank does nothing for Origin.
    Send(NFMsg::TreeRankQueryReq{});
}

void RankManager::QueryAchieveRank(int cross) {
    // IsRecent and not IsFresh, so a recent empty answer is told again as well. One board serves
    // both scopes: if cross 0 came 20 seconds ago, a query for cross 1 still goes to the server.
    if (boards_.achieve.IsRecent() && boards_.achieve.cross == cross) return actionRankUpdate(ServerRankType::Achieve);
    Send(NFMsg::AchieveRankQueryReq{.cross = cross});
}

void RankManager::LoadServiceRank(int cross, int career, int partner) {
    const ServiceRankFullData::Scope& stored = boards_.service.Of(cross);
    // Of reads any value but 0 as all servers, so a cross of 2 would be answered with the wrong
    // scope. Such values always go to the server.
    const bool isScope = cross == 0 || cross == 1;
    // The stamp may come from the other scope: after an answer for the own server the board is
    // recent, while the list of all servers can still be empty. Hence the look at this scope's own
    // rows and filters.
    if (isScope && boards_.service.IsRecent() && !stored.rankInfo.empty() && stored.Matches(career, partner))
        return actionRankUpdate(ServerRankType::Service);
    Send(NFMsg::LoadAllServiceRankReq{.cross = cross, .career = career, .partner = partner});
}

void RankManager::ClearRankQueryTime() {
    // Cards carry stamps of their own in their maps and aren't reached from here.
    for (RankFullData* board : boards_.All()) board->lastQueryTime = 0;
}

void RankManager::ClearRankQueryData(ServerRankType type) {
    using enum ServerRankType;
    switch (type) {
        // These four boards forget only the details of their players and keep their rows. The
        // others lose their rows, which alone makes IsFresh false, whatever the stamp says.
        case mercenary: return boards_.mercenary.playerQueryInfo.clear();
        case arena: return boards_.arena.playerQueryInfo.clear();
        case eternal: return boards_.eternal.playerQueryInfo.clear();
        case Competition: return boards_.competition.playerQueryInfo.clear();
        case VortalWarRank: return boards_.vortalWar.rankInfo.clear();
        case VortalWarHistory: return boards_.vortalHistory.rankInfo.clear();
        case VortalWarData: return boards_.vortalData.rankInfo.clear();
        case JiaLanRank: return boards_.jiaLan.rankInfo.clear();
        case Silent: return boards_.silent.rankInfo.clear();
        case Origin: return boards_.origin.rankInfo.clear();
        case FunGame: return boards_.funGame.rankInfo.clear();
        case FateBattle: return boards_.fateBattle.rankInfo.clear();
        case LegendContestHistory: return boards_.legendHistory.rankInfo.clear();
        case LegendContestRank: return boards_.legendContest.rankInfo.clear();
        // Nothing is dropped for these types.
        case christmas:
        case YuanDanRank:
        case Service:
        case Achieve:
        case GoddessRank: return;
    }
}

void RankManager::SetArenaTop(const std::string& name, int icon, std::int64_t id) {
    boards_.arena.topName = name;
    boards_.arena.topIcon = icon;
    boards_.arena.topId = id;
}

std::optional<TopPlayer> Door::ArenaTopPlayer() {
    // Other code may ask before the manager exists. Once it does, the answer is a copy that later
    // changes don't reach, with id 0 as long as no leader is known.
    if (!RankManager::Instance) return std::nullopt;
    const ArenaRankFullData& arena = RankManager::Instance->Boards().arena;
    return TopPlayer{arena.topId, arena.topName, arena.topIcon};
}

// ---- cards

void RankManager::QueryPlayerTip(std::int64_t player) { Send(NFMsg::QueryPlayerTipReq{.playerid = player}); }

void RankManager::QueryServiceRank(std::int64_t id, int cross) {
    const auto stored = mDicPlayerInfo.find(id);
    if (stored != mDicPlayerInfo.end() && IsRecentAnswer(stored->second.lastQueryTime))
        return actionQueryServiceRank(id, stored->second);
    Send(NFMsg::QueryServiceRankReq{.cross = cross, .playerid = id});
}

void RankManager::QueryServiceRankPartner(std::int64_t id, int cross, int partnerID) {
    const auto stored = mDicPlayerPartnerInfo.find(id);
    // Only one hero's card is kept for each player. With hero 5 stored, a query for hero 7 goes to
    // the server, and its reply takes the place of 5. A partnerID below 1 is always asked, and a
    // stored reply without a partner is skipped before its configID is read.
    if (partnerID > 0 && stored != mDicPlayerPartnerInfo.end() && stored->second.partner &&
        stored->second.partner->configID == partnerID && IsRecentAnswer(stored->second.lastQueryTime))
        return actionQueryServiceRankPartner(id, stored->second);
    Send(NFMsg::QueryServiceRankPartnerReq{.cross = cross, .playerid = id, .partnerCfg = partnerID});
}

// ---- the heroes of a row's player

void RankManager::QueryArenaRankPartner(std::int64_t player) {
    // Stored teams have no age limit. They hold until the next arena board arrives or
    // ClearRankQueryData drops them.
    const auto& known = boards_.arena.playerQueryInfo;
    if (const auto stored = known.find(player); stored != known.end())
        return OnArenaRankPartnerQueryAck(stored->second);
    Send(NFMsg::ArenaRankPartnerQueryReq{.id = player});
}

void RankManager::QueryCompetitionPlayer(std::int64_t player) {
    const auto& known = boards_.competition.playerQueryInfo;
    if (const auto stored = known.find(player); stored != known.end())
        return actionQueryCompetitionRank(player, stored->second.name, stored->second.partners);
    Send(NFMsg::QueryCompetitionRankPartnerReq{.id = player});
}

void RankManager::FunGamePlayerRank(std::int64_t player) { Send(NFMsg::FunGameRankQueryPlayerReq{.player = player}); }
void RankManager::QueryFateBattlePlayer(std::int64_t player) { Send(NFMsg::FateBattlePlayerDataReq{.id = player}); }

// ---- the Vortal war

void RankManager::VortalRankPartnerQuery(std::int64_t player) {
    constexpr std::size_t battleSizes = 5;
    const VortalRankTeam* team = GetRankTeam(player);
    // Five formations count as complete. With four, or for a player who isn't on the board, the
    // request is sent.
    if (team && team->FormationList_other.size() >= battleSizes) return actionRankPartner();
    Send(NFMsg::VortalRankPartnerReq{.id = player});
}

// Works on a copy, so neither the order nor the Rank numbers reach the stored board. A battleType
// that a hero has no entry for counts as 0 fights and drops him.
std::vector<VortalHeroData> RankManager::GetVortalDataList(int battleType, VortalSort sort) const {
    std::vector<VortalHeroData> list = boards_.vortalData.rankInfo;
    std::erase_if(list, [=](const VortalHeroData& hero) { return hero.ChuZhan(battleType) < 1; });
    std::ranges::stable_sort(list, {}, [=](const VortalHeroData& hero) {
        switch (sort) {
            // Negated to turn the rising sort round: rates 40, 70, 55 become -40, -70, -55 and
            // come out as 70, 55, 40. Equal heroes keep the order of the board.
            case VortalSort::WinsFalling: return -hero.ShengLv(battleType);
            case VortalSort::WinsRising: return hero.ShengLv(battleType);
            case VortalSort::FightsFalling: return -hero.ChuZhan(battleType);
            case VortalSort::FightsRising: return hero.ChuZhan(battleType);
        }
        // Reached only with a sort outside the enum. All keys are then equal and the order stays
        // as stored.
        return 0;
    });
    // Numbered after the sort, from 1 up. Heroes with equal values still get different places.
    int place = 0;
    for (VortalHeroData& hero : list) hero.Rank = ++place;
    return list;
}

}  // namespace game
