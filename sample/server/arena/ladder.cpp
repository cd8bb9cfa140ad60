// The arena's ladder: who beats a better player takes his place.
#include "sample/server/arena/fight_log.h"
#include "sample/server/design_rows.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/local_server.h"
#include "sample/server/session.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "schema/arena.wire.h"
#include "schema/ranks.wire.h"
#include "schema/tables/arena_rows.wire.h"
#include "schema/tables/client_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

constexpr int ladderCombat = 34002, ticket = 2;

const game::GameParamData& gameParam() { return rows<game::GameParamData>().back(); }

struct Ladder {
    std::vector<std::int64_t> order;       // from the best; the player is on it after his first fight
    std::map<std::int64_t, int> lastRank;  // of those who have moved
    int refreshes = 0;
    FightLog<NFMsg::MsgArenaHistory> log;

    Ladder() {
        for (int number = 1; number <= rivalCount; ++number) order.push_back(rival(number).id);
    }
    int rankOf(std::int64_t id) const {
        const auto found = std::ranges::find(order, id);
        return found == order.end() ? 0 : int(found - order.begin()) + 1;
    }
    void overtake(std::int64_t winner, std::int64_t loser) {
        const int from = rankOf(winner), to = rankOf(loser);
        if (from < to) return;
        lastRank[winner] = from;
        lastRank[loser] = to;
        std::swap(order[std::size_t(from - 1)], order[std::size_t(to - 1)]);
    }
};

const Veteran ladderPlace([](Player& player, const Clock&) {
    constexpr int rank = 19;
    auto& order = player.of<Ladder>().order;
    order.insert(order.begin() + rank - 1, player.id);
    player.of<Ladder>().log.hasPast = true;
    player.of<PlayerState>().attribute(AttributeName::arena_rank) = rank;
    player.of<PlayerState>().own(ticket, 3);
});

// ---- opponents

int streakOf(const Rival& other) { return other.level % 4; }

// Four of the five who stand right above him; each refresh leaves out another.
std::vector<NFMsg::MsgArenaTeam> ladderOpponents(Player& player) {
    constexpr int near = 5;
    const Ladder& ladder = player.of<Ladder>();
    const int own = ladder.rankOf(player.id);
    std::vector<NFMsg::MsgArenaTeam> teams;
    for (int rank = std::max(1, (own ? own : rivalCount + 1) - near); teams.size() < near; ++rank)
        if (const Rival* other = findRival(ladder.order.at(std::size_t(rank - 1))))
            teams.push_back({other->id, other->head, other->name, rank, streakOf(*other), other->level});
    teams.erase(teams.begin() + ladder.refreshes % near);
    return teams;
}

void sendLadder(Session& session) {
    const Stock stock(session);
    session.send(NFMsg::ArenaAck{.rank = session.player->of<Ladder>().rankOf(session.player->id),
                                 .wincount = stock.get(AttributeName::arena_wincount),
                                 .refreshcount = stock.get(AttributeName::arena_refresh_count),
                                 .refreshtime = int((session.clock().now() / Clock::hour + 1) * Clock::hour),
                                 .arenacount = stock.get(AttributeName::arena_daycount),
                                 .teams = ladderOpponents(*session.player),
                                 .moneyrefreshcount = stock.get(AttributeName::arena_money_count)});
}

const Answer<NFMsg::QueryArenaReq> ladderState([](Session& session, const auto&) { sendLadder(session); });

const Answer<NFMsg::ArenaRefreshReq> otherOpponents([](Session& session, const auto&) {
    Stock stock(session);
    const bool free = stock.get(AttributeName::arena_refresh_count) < gameParam().arenaRefreshCount;
    if (free || stock.pay(AttributeName::money, gameParam().arenaRefreshCost)) {
        stock.add(free ? AttributeName::arena_refresh_count : AttributeName::arena_money_count, 1);
        ++session.player->of<Ladder>().refreshes;
    }
    session.send(NFMsg::ArenaRefreshAck{ladderOpponents(*session.player)});
});

const Answer<NFMsg::QueryFormationReq> opponentsDefence([](Session& session, const NFMsg::QueryFormationReq& request) {
    if (const Rival* other = findRival(request.id))
        session.send(NFMsg::QueryFormationAck{other->id, request.type, other->team});
});

const Answer<NFMsg::QueryArenaTimeReq> allIsOpen([](Session& session, const auto&) {
    const std::int64_t lastWeek = session.clock().today() - 7 * Clock::day;
    session.send(NFMsg::QueryArenaTimeAck{lastWeek, lastWeek, false, lastWeek});
});

// ---- fights

// For a win: more to end a streak, and more with each win in a row.
int honorFor(int beatenStreak, int ownStreak) {
    constexpr int longest = 5;
    const auto* ended = row<game::ArenaData>(std::min(beatenStreak, longest));
    const auto* reached = row<game::ArenaData>(std::min(ownStreak + 1, longest));
    return gameParam().arenaBasePoint + (ended && beatenStreak > 1 ? ended->beatPoint : 0) +
           (reached && ownStreak > 1 ? reached->winPoint : 0);
}

void settleLadderFight(Session& session, const Rival& other, int formation, const Outcome& outcome) {
    constexpr int pause = 5;
    Heroes heroes(session);
    Stock& stock = heroes.stock;
    Ladder& ladder = session.player->of<Ladder>();
    const std::int64_t own = session.player->id;
    if (ladder.rankOf(own) == 0) ladder.order.push_back(own);
    const int before = ladder.rankOf(own), his = ladder.rankOf(other.id),
              streak = stock.get(AttributeName::arena_wincount);
    if (outcome.won) ladder.overtake(own, other.id);
    const NFMsg::ArenaCombatResultAck result{.honor = outcome.won ? honorFor(streakOf(other), streak) : 0,
                                             .gold = outcome.won ? 2000 : 500,
                                             .lastWinCount = streak,
                                             .newWinCount = outcome.won ? streak + 1 : 0,
                                             .lastRank = before,
                                             .newRank = ladder.rankOf(own),
                                             .exp = 40,
                                             .vedio = outcome.replay,
                                             .combatID = outcome.id};
    const NFMsg::UserAck& user = stock.state.user;
    ladder.log.add(other,
                   {session.clock().now(), outcome.won, user.name, user.head, before, result.newRank, other.name,
                    other.head, his, ladder.rankOf(other.id), outcome.id, own},
                   outcome);
    for (const Fighter& fighter : playerSide(*session.player, formation).fighters)
        if (NFMsg::MsgPartner* hero = heroes.find(fighter.hero.id)) heroes.gainExp(*hero, result.exp);
    stock.add(AttributeName::honor, result.honor);
    stock.giveGold(result.gold);
    stock.set(AttributeName::arena_wincount, result.newWinCount);
    stock.set(AttributeName::arena_rank, result.newRank);
    stock.set(AttributeName::arena_challenge_cd, int(session.clock().now()) + pause);
    countDeed(session, Deed::FightInArena);
    if (outcome.won) countDeed(session, Deed::WinInArena);
    session.send(result);
}

const Answer<NFMsg::ArenaCombatReq> ladderFight([](Session& session, const NFMsg::ArenaCombatReq& request) {
    Stock stock(session);
    const Rival* other = findRival(request.id);
    if (!other) return;
    if (stock.get(AttributeName::arena_daycount) < gameParam().arenaDayCount)
        stock.add(AttributeName::arena_daycount, 1);
    else if (!stock.pay({{ticket, 1}}))
        return;
    stock.set(AttributeName::arena_atk_formation, request.index);
    fight(session,
          {.combat = ladderCombat,
           .first = playerSide(*session.player, request.index),
           .second = rivalSide(*other),
           .skip = request.skip == 1},
          [other, formation = request.index](Session& session, const Outcome& outcome) {
              settleLadderFight(session, *other, formation, outcome);
          });
});

// ---- the ranking

const Answer<NFMsg::ArenaRankQueryReq> ladderBoard([](Session& session, const auto&) {
    Ladder& ladder = session.player->of<Ladder>();
    NFMsg::ArenaRankQueryAck all{.myRank = ladder.rankOf(session.player->id)};
    for (const std::int64_t id : ladder.order)
        if (const auto one = anyPlayer(session, id))
            all.rankInfo.push_back(
                {id, one->name, one->head, ladder.lastRank[id], ladder.rankOf(id), 0, upvotes(session, id)});
    session.send(all);
});

const Answer<NFMsg::ArenaRankPartnerQueryReq> ladderHeroes([](Session& session, const auto& request) {
    for (const Ranked& one : board(session, 1, 1))
        if (one.id == request.id) session.send(NFMsg::ArenaRankPartnerQueryAck{one.id, one.team});
});

// ---- the history

// Yesterday a weak player attacked him in vain, and a strong one with success.
void makeUpDefences(LocalServer& server, Player& player) {
    Ladder& ladder = player.of<Ladder>();
    const int own = ladder.rankOf(player.id);
    if (!std::exchange(ladder.log.hasPast, false)) return;
    const NFMsg::UserAck& user = player.of<PlayerState>().user;
    std::int64_t time = server.clock.today() - 9 * Clock::hour;
    for (const int number : {20, 1}) {
        const Rival& other = rival(number);
        const Outcome outcome = playOut(server, player,
                                        {.combat = ladderCombat,
                                         .first = rivalSide(other),
                                         .second = playerSide(player, user.arena_def_formation)});
        const int his = ladder.rankOf(other.id), moved = outcome.won;
        ladder.log.add(other,
                       {time += 4321, outcome.won, other.name, other.head, his + moved, his, user.name, user.head,
                        std::max(own - moved, 1), own, outcome.id, other.id},
                       outcome);
    }
}

const WebAnswer ladderHistory("xq7/xq7_arena_history.php", [](const WebRequest& request) {
    makeUpDefences(request.server, playerOf(request));
    return playerOf(request).of<Ladder>().log.list();
});

const WebAnswer ladderFightDetails("xq7/xq7_arena_partner.php", [](const WebRequest& request) {
    return playerOf(request).of<Ladder>().log.details(request["id"]);
});

// The form names no player.
const WebAnswer markAvenged("xq7/xq7_arena_history_set.php", [](const WebRequest& request) {
    for (auto& [id, player] : request.server.players)
        if (auto* entry = player.of<Ladder>().log.find(request["record_key"])) entry->record.flag = 1;
    return std::string("1");
});

}  // namespace
}  // namespace sample
