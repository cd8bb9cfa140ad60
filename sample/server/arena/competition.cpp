// The live competition: a rival is found after two seconds, and gets ready when the player does.
#include "player/city_event.h"
#include "sample/server/arena/fight_log.h"
#include "sample/server/city/city.h"
#include "sample/server/design_rows.h"
#include "sample/server/local_server.h"
#include "sample/server/new_day.h"
#include "sample/server/session.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/arena.wire.h"
#include "schema/ranks.wire.h"
#include "schema/tables/arena_rows.wire.h"

namespace sample {
namespace {

constexpr int competitionCombat = 34020, bestPoints = 2000;

const game::CompetitionParamData& competitionParam() { return rows<game::CompetitionParamData>().back(); }

struct Competitor {
    enum Stage { idle, searching, matched } stage = idle;
    int points = competitionParam().initScore, fights = 0, wins = 0;
    std::int64_t nextFight = 0;
    int work = 0;  // the next step of the match
    bool ready = false;
    FightLog<NFMsg::MsgCompetitionHistory> log;

    const Rival& opponent() const { return rival(rivalCount - fights % 6); }
    NFMsg::CompetitionPlayerAck match() const {
        return {opponent().id, opponent().name, opponent().head, points + 15, fights + 1, ready, ready};
    }
};

const Veteran competitionEvent([](Player& player, const Clock&) {
    player.of<Competitor>().log.hasPast = true;
    player.of<CityEvents>().list.push_back({.type = int(game::CityEventType::Competition)});
});

std::vector<Ranked> competitors(Session& session) {
    return board(session, session.player->of<Competitor>().points, bestPoints);
}

int competitionPlace(Session& session) {
    for (const Ranked& one : competitors(session))
        if (one.id == session.player->id) return one.place;
    return 0;
}

const Answer<NFMsg::QueryCompetitionReq> standing([](Session& session, const auto&) {
    const Competitor& own = session.player->of<Competitor>();
    const std::int64_t hour = session.clock().now() / Clock::hour * Clock::hour;
    session.send(NFMsg::QueryCompetitionAck{
        .rank = competitionPlace(session),
        .point = own.points,
        .combat_count = own.fights,
        .combat_rate = std::to_string(100 * own.wins / std::max(own.fights, 1)) + "%",
        .today_left_time = hour + 6 * Clock::hour,
        .week_left_count = own.fights,
        .week_reward_time = nextWeek(session),
        .competition_foramtion_index = Stock(session).get(game::AttributeName::competition_formation),
        .combat_cd = own.nextFight,
        .today_start_time = hour - 2 * Clock::hour});
});

// ---- a match

int pointsFor(bool won) { return won ? competitionParam().winPoint : competitionParam().losePoint; }

void logMatch(Player& player, const Rival& other, std::int64_t time, int before, const Outcome& outcome) {
    const NFMsg::UserAck& user = player.of<PlayerState>().user;
    const int his = before + 15;
    player.of<Competitor>().log.add(
        other,
        {time, outcome.won, user.name, user.head, before, before + pointsFor(outcome.won), other.name, other.head, his,
         his + pointsFor(!outcome.won), outcome.replay, player.id},
        outcome);
}

void settleMatch(Session& session, const Outcome& outcome) {
    Competitor& own = session.player->of<Competitor>();
    Stock stock(session);
    logMatch(*session.player, own.opponent(), session.clock().now(), own.points, outcome);
    NFMsg::CompetitionCombatEndAck result{.win = outcome.won,
                                          .honor = outcome.won ? 300 : 100,
                                          .addPoint = pointsFor(outcome.won),
                                          .lastRank = competitionPlace(session)};
    result.nowPoint = own.points += result.addPoint;
    result.newRank = competitionPlace(session);
    if (outcome.won) result.rewarditem = stock.giveReward(competitionParam().winReward);
    stock.add(game::AttributeName::honor, result.honor);
    own.stage = Competitor::idle;
    ++own.fights;
    own.wins += outcome.won;
    own.nextFight = session.clock().now() + competitionParam().combatCD;
    session.send(result);
}

void getBothReady(Session& session) {
    Competitor& own = session.player->of<Competitor>();
    if (own.stage != Competitor::matched || std::exchange(own.ready, true)) return;
    session.cancel(own.work);
    for (const std::int64_t id : {session.player->id, own.opponent().id})
        session.send(NFMsg::CompetitionReadyAck{id, 1});
    session.later(3, [](Session& session) {
        const int formation = Stock(session).get(game::AttributeName::competition_formation);
        fight(session,
              {.combat = competitionCombat,
               .first = playerSide(*session.player, formation),
               .second = rivalSide(session.player->of<Competitor>().opponent())},
              settleMatch);
    });
}

void findOpponent(Session& session) {
    Competitor& own = session.player->of<Competitor>();
    own.stage = Competitor::matched;
    own.ready = false;
    own.work = session.later(30, getBothReady);
    session.send(own.match());
}

const Answer<NFMsg::CompetitionMatchReq> searchOpponent([](Session& session,
                                                           const NFMsg::CompetitionMatchReq& request) {
    Competitor& own = session.player->of<Competitor>();
    if (own.stage != Competitor::matched) {
        session.cancel(own.work);
        own.stage = request.match == 1 ? Competitor::searching : Competitor::idle;
        if (own.stage == Competitor::searching) own.work = session.later(2, findOpponent);
    }
    session.send(NFMsg::CompetitionMatchAck{own.stage});
});

const Answer<NFMsg::CompetitionReadyReq> playerIsReady([](Session& session, const auto&) { getBothReady(session); });

const Answer<NFMsg::QueryCompetitionFormationReq> matchedHeroes([](Session& session, const auto&) {
    const Rival& other = session.player->of<Competitor>().opponent();
    session.send(NFMsg::QueryCompetitionFormationAck{other.id, other.team});
});

const Answer<NFMsg::CompetitionReconectReq> matchAgain([](Session& session, const auto&) {
    if (session.player->id == 0) return;  // the client asks once before it has signed in again
    const Competitor& own = session.player->of<Competitor>();
    session.send(NFMsg::CompetitionReconectAck{own.stage});
    if (own.stage == Competitor::matched) session.send(own.match());
});

// He has left while an opponent waited.
const Loading matchAtSignIn([](Session& session) {
    Competitor& own = session.player->of<Competitor>();
    if (own.stage == Competitor::matched && !own.ready) session.send(own.match());
});

// ---- ranking and history

const Answer<NFMsg::CompetitionRankReq> competitionBoard([](Session& session, const auto&) {
    NFMsg::CompetitionRankAck all{.myRank = competitionPlace(session)};
    for (const Ranked& one : competitors(session))
        all.rankInfo.push_back({one.id, one.name, one.head, one.place + one.level % 3 - 1, one.place, one.score,
                                upvotes(session, one.id)});
    session.send(all);
});

const Answer<NFMsg::QueryCompetitionRankPartnerReq> competitorsHeroes([](Session& session, const auto& request) {
    for (const Ranked& one : competitors(session))
        if (one.id == request.id) session.send(NFMsg::QueryCompetitionRankPartnerAck{one.id, one.name, one.team});
});

const WebAnswer competitionHistory("xq7/xq7_competition_history.php", [](const WebRequest& request) {
    Player& player = playerOf(request);
    auto& log = player.of<Competitor>().log;
    if (!std::exchange(log.hasPast, false)) return log.list();
    int points = competitionParam().initScore;  // two of last week, the later one first
    for (const int number : {19, 7}) {
        const Outcome outcome =
            playOut(request.server, player,
                    {.combat = competitionCombat, .first = playerSide(player), .second = rivalSide(rival(number))});
        points -= pointsFor(outcome.won);
        logMatch(player, rival(number), request.server.clock.today() - 4 * Clock::day + number * 3217, points, outcome);
    }
    return log.list();
});

const WebAnswer matchDetails("xq7/xq7_competition_partner.php", [](const WebRequest& request) {
    return playerOf(request).of<Competitor>().log.details(request["id"]);
});

}  // namespace
}  // namespace sample
