// The Legend contest before its finals. A challenge is played out and told at once.
#include "sample/server/contests/legend.h"

#include <algorithm>

#include "sample/server/city/city.h"
#include "sample/server/local_server.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "sample/server/web.h"
#include "schema/tables/contest_rows.wire.h"

namespace sample::legend {

// Plays until the attacker or the defender has won three battles, so a series takes three to five.
// Wins and losses are the attacker's, whichever side the player is on. Both sides must bring at
// least `LegendContest::teams` squads, since the indexes below aren't checked.
Series playSeries(LocalServer& server, Player& player, const Squads& attacker, const Squads& defender) {
    constexpr int combatRow = 420030, winsNeeded = 3;
    Series series;
    for (std::size_t i = 0; std::max(series.wins, series.losses) < winsNeeded; ++i) {
        // The first three battles pair equal teams: 1-1, 2-2, 3-3. Then the defender's team shifts
        // by one, so the fourth is 1-2 and the fifth 2-3. For i = 3, first is 0 and second is (3 +
        // 3 / 3) % 3 = 1. No pairing comes twice in a series.
        const std::size_t first = i % LegendContest::teams,
                          second = (i + i / LegendContest::teams) % LegendContest::teams;
        const Outcome outcome = playOut(
            server, player, {.combat = combatRow, .first = attacker[first].side, .second = defender[second].side});
        ++(outcome.won ? series.wins : series.losses);
        series.battles.push_back({int(first) + 1, game::SharesUtil::Serialize(outcome.statistics), outcome.replay,
                                  int(second) + 1, outcome.won});
    }
    return series;
}

Squads teamsOf(const Rival& rival) {
    // One size for each of the three teams, as many as playSeries() indexes.
    constexpr int full = LegendContest::heroLimit;
    return squadsOf(rival, std::array{full, full, full});
}

std::vector<Ranked> standings(Session& session) {
    constexpr int bestPoints = 2000;
    return board(session, session.player->of<LegendContest>().points, bestPoints);
}

namespace {

constexpr int opponentsOnOffer = 4;

// The counters for challenges and refreshes start over each day in ladderOf(), while `offers` and
// `history` run on. `offers` is not a limit: it only picks which rivals opponents() shows.
struct Ladder {
    std::int64_t day = 0;
    int challenges = 0, freeRefreshes = 0, paidRefreshes = 0;  // used on that day
    int offers = 0;
    std::string history{};  // of his own challenges, as the web service tells it
};

const game::LegendParamData& rules() { return rows<game::LegendParamData>().back(); }
LegendContest& contestOf(Session& session) { return session.player->of<LegendContest>(); }

const Veteran contestSoFar([](Player& player, const Clock&) { player.of<LegendContest>().points = 1080; });

// Read the daily counters through this, or yesterday's may still stand. The exchange stores today
// and returns the day stored before, so the first call on a new day clears the counters and later
// calls leave them alone.
Ladder& ladderOf(Session& session) {
    Ladder& ladder = session.player->of<Ladder>();
    if (std::exchange(ladder.day, session.clock().today()) != session.clock().today())
        ladder.challenges = ladder.freeRefreshes = ladder.paidRefreshes = 0;
    return ladder;
}

std::vector<NFMsg::MsgLegendWarTeam> opponents(Session& session) {
    // One board serves all the rows, so their places and scores agree with each other. The rivals
    // shown depend on `offers` alone and stay the same until a refresh or a challenge raises it.
    const std::vector<Ranked> all = standings(session);
    std::vector<NFMsg::MsgLegendWarTeam> teams;
    for (const Rival* one : offer(ladderOf(session).offers, opponentsOnOffer))
        teams.push_back(
            {one->id, one->head, one->name, rowOf(all, one->id).place, rowOf(all, one->id).score, one->level});
    return teams;
}

// Teams are numbered from 1 here, and the save handler takes the same numbers back.
std::vector<NFMsg::MsgLegendWarPosFormation> numbered(const LegendContest::Formations& formations) {
    std::vector<NFMsg::MsgLegendWarPosFormation> list;
    for (const auto& places : formations) list.push_back({int(list.size()) + 1, places});
    return list;
}

std::vector<NFMsg::MsgLegendWarFormation> numbered(const Squads& squads) {
    std::vector<NFMsg::MsgLegendWarFormation> list;
    for (const Squad& squad : squads) list.push_back({int(list.size()) + 1, squad.heroes});
    return list;
}

// Without a first defence team the player is told only how many heroes a team takes, and nothing
// else of the contest. After that he gets either the finals or the ladder, never both.
void tellContest(Session& session) {
    const LegendContest& contest = contestOf(session);
    if (contest.defence[0].empty()) return session.send(NFMsg::LegendCheckDefFormationAck{LegendContest::heroLimit});
    // The two answers are different types that share these four fields, hence the generic lambda.
    // finalsOf() leaves the fields empty and relies on being sent through here.
    const auto send = [&](auto ack) {
        ack.rank = rowOf(standings(session), session.player->id).place;
        ack.score = contest.points;
        ack.def_list = numbered(contest.defence);
        ack.curLimit = LegendContest::heroLimit;
        session.send(ack);
    };
    if (contest.finals) return send(finalsOf(session));
    const Ladder& ladder = ladderOf(session);
    send(NFMsg::QueryLegendWarAck{.refresh_count = ladder.freeRefreshes,
                                  .combat_count = ladder.challenges,
                                  .teams = opponents(session),
                                  .atk_list = numbered(contest.attack),
                                  .paid_refresh_count = ladder.paidRefreshes});
}

// Follows the same three cases as tellContest(): no dot before a defence is set, in the finals a
// dot while a bet is open, and otherwise a dot while today's challenges last.
const RedDot fightsLeft(game::CityEventType::LegendContest, [](Session& session) {
    const LegendContest& contest = contestOf(session);
    if (contest.defence[0].empty()) return false;
    return contest.finals ? finalsOf(session).show_bet_dot : ladderOf(session).challenges < rules().challengeCount;
});

const Answer<NFMsg::QueryLegendWarReq> query([](Session& session, const NFMsg::QueryLegendWarReq&) {
    tellContest(session);
});

const Answer<NFMsg::LegendWarRefreshReq> refresh([](Session& session, const NFMsg::LegendWarRefreshReq&) {
    Ladder& ladder = ladderOf(session);
    const std::vector<int> prices = numbers(rules().paidRefreshPrice);
    // The price climbs with each paid refresh of the day and stays at the last one listed: with
    // three prices, the third, fourth and fifth paid refresh all cost the third price.
    const int price = prices[std::min(std::size_t(ladder.paidRefreshes), prices.size() - 1)];
    const bool free = ladder.freeRefreshes < rules().freeRefreshCount;
    // The order matters: pay() is reached only when no free refresh is left and the paid limit
    // isn't used up, so nothing is charged for a refresh that is then refused. A refusal sends no
    // answer.
    if (!free &&
        (ladder.paidRefreshes >= rules().paidRefreshCount || !Stock(session).pay(game::AttributeName::money, price)))
        return;
    ++(free ? ladder.freeRefreshes : ladder.paidRefreshes);
    ++ladder.offers;
    session.send(NFMsg::LegendWarRefreshAck{opponents(session), ladder.freeRefreshes, ladder.paidRefreshes});
});

const Answer<NFMsg::LegendWarFormationQueryReq> teams([](Session& session,
                                                         const NFMsg::LegendWarFormationQueryReq& asked) {
    // An id that belongs to no rival gets the player's own defence, sent back under the id that
    // was asked for.
    const Rival* other = findRival(asked.pid);
    session.send(NFMsg::LegendWarFormationQueryAck{
        numbered(other ? teamsOf(*other) : squadsOf(*session.player, contestOf(session).defence)), asked.pid});
});

const Answer<NFMsg::LegendWarFormationSaveReq> save([](Session& session,
                                                       const NFMsg::LegendWarFormationSaveReq& request) {
    LegendContest::Formations& stored = request.isDef ? contestOf(session).defence : contestOf(session).attack;
    // Only the teams named in the request are replaced, and numbers outside 1 to 3 are skipped.
    // The reply lists all three as they now stand.
    for (const NFMsg::MsgLegendWarPosFormation& one : request.formations)
        if (one.index >= 1 && one.index <= LegendContest::teams) stored[std::size_t(one.index - 1)] = one.formation;
    session.send(NFMsg::LegendWarFormationSaveAck{request.isDef == 1, numbered(stored)});
});

// ---- challenges and their history

std::string historyEntry(NFMsg::MsgLegendHistoryRecord record, const Series& series, const Rival& other) {
    record.othericon = other.head;
    record.othername = other.name;
    record.pid = other.id;
    // The series counts for the attacker, so the figures change places when the player defended:
    // an attacker's 3 to 1 is told as his 1 to 3.
    record.myscore = record.isAtker ? series.wins : series.losses;
    record.otherscore = record.isAtker ? series.losses : series.wins;
    record.win = record.myscore > record.otherscore;
    // One entry is the record, the battles and the rival's teams, split by "|" and closed by "&".
    // Entries can therefore simply be joined end to end.
    return game::SharesUtil::Serialize(record) + "|" + listText(series.battles) + "|" +
           listText(numbered(teamsOf(other))) + "&";
}

// The whole challenge happens within this call: the battles are played and told, then points,
// history and reward follow, and last the contest is sent afresh. An unknown rival, the finals or
// a used-up day end it without an answer.
const Answer<NFMsg::LegendWarChallengeReq> challenge([](Session& session, const NFMsg::LegendWarChallengeReq& request) {
    constexpr int pointsOfWin = 130, pointsOfLoss = 20;
    LegendContest& contest = contestOf(session);
    Ladder& ladder = ladderOf(session);
    const Rival* other = findRival(request.id);
    if (!other || contest.finals || ladder.challenges >= rules().challengeCount) return;
    const Series series =
        playSeries(session.server, *session.player, squadsOf(*session.player, contest.attack), teamsOf(*other));
    session.send(NFMsg::LegendWarChallengeAck{});
    for (const NFMsg::MsgLegendHistoryLogData& battle : series.battles)
        session.send(NFMsg::LegendWarCombatAck{battle.isP1Win == 1});

    const bool won = series.wins > series.losses;
    // This board must be taken before the points change, as the history tells old and new places
    // side by side.
    const std::vector<Ranked> before = standings(session);
    // A win takes 1000 to 1130 and a loss takes it to 980. A loss never leads below 1: from 15
    // points the player falls to 1, not to -5.
    contest.points = won ? contest.points + pointsOfWin : std::max(contest.points - pointsOfLoss, 1);
    ++ladder.challenges;
    ++ladder.offers;
    const std::vector<Ranked> after = standings(session);
    // A reference into `after`, which has to live until the result is sent below.
    const Ranked& own = rowOf(after, session.player->id);
    ladder.history += historyEntry({.myicon = own.head,
                                    .myname = own.name,
                                    .mynowrank = own.place,
                                    .myoldrank = rowOf(before, own.id).place,
                                    .othernowrank = rowOf(after, other->id).place,
                                    .otheroldrank = rowOf(before, other->id).place,
                                    .time = session.clock().now(),
                                    .isAtker = 1},
                                   series, *other);
    Stock(session).giveReward(won ? rules().winReward : rules().loseReward);
    countDeed(session, Deed::FightInLegendContest);
    session.send(
        NFMsg::LegendWarCombatResultAck{series.wins, series.losses, own.place, own.score, listText(series.battles)});
    // As `offers` was raised above, this also brings a new set of opponents.
    tellContest(session);
});

// Two from before the server was started: a defence, and a challenge.
struct MadeUpHistory {
    std::string text;
};

const WebAnswer history("xq7/xq7_legend_war_history.php", [](const WebRequest& request) {
    Player& player = request.server.player(std::atoll(request["account"].c_str()));
    const NFMsg::UserAck& user = player.of<PlayerState>().user;
    const Squads own = squadsOf(player, player.of<LegendContest>().defence);
    std::string& madeUp = player.of<MadeUpHistory>().text;
    // Both fights are played at the first request and their text is kept, so later requests find
    // it filled and tell the same story again.
    for (int i = 0, count = madeUp.empty() ? 2 : 0; i < count; ++i) {
        // First a defence against the rival of place 2, then an attack on the one of place 9.
        // playSeries() wants the attacker first, so the two sides swap with it.
        const bool attacked = i == 1;
        const int place = attacked ? 9 : 2;
        const Squads others = teamsOf(rival(place));
        const Series series = playSeries(request.server, player, attacked ? own : others, attacked ? others : own);
        // The attacker's win is the player's win only when he attacked. If he won, he rose from 12
        // to 11 and the rival slipped down one place; if he lost, he came from 10.
        const int rise = (series.wins > series.losses) == attacked ? 1 : -1;
        // The times lie 5 and 10 hours before today began, at 19:00 and 14:00 of the day before.
        madeUp += historyEntry({.myicon = user.head,
                                .myname = user.name,
                                .mynowrank = 11,
                                .myoldrank = 11 + rise,
                                .othernowrank = place,
                                .otheroldrank = place - rise,
                                .time = request.server.clock.today() - (i + 1) * 5 * Clock::hour,
                                .isAtker = attacked},
                               series, rival(place));
    }
    // His real challenges follow the two made-up ones, in the order he fought them.
    return madeUp + player.of<Ladder>().history;
});

const Answer<NFMsg::QueryLegendWarRankReq> ranking([](Session& session, const NFMsg::QueryLegendWarRankReq&) {
    NFMsg::QueryLegendWarRankAck ack;
    for (const Ranked& one : standings(session))
        ack.datas.push_back({one.id, one.name, one.place, one.score, upvotes(session, one.id), one.head, one.score});
    session.send(ack);
});

}  // namespace
}  // namespace sample::legend
