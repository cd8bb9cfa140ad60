// Around the mercenary runs: the hiring pool, sweeps, the history and the ranking.
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/local_server.h"
#include "sample/server/mercenary/run.h"
#include "sample/server/new_day.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "sample/server/web.h"
#include "schema/shares_util.h"
#include "schema/tables/client_rows.wire.h"
#include "wire/number.h"

namespace sample {

namespace {

using game::AttributeName;

// ---- the pool

void sendPoolMarks(Session& session, int difficulty) {
    session.send(
        NFMsg::MercenaryLimitAck{.id = difficulty, .partners = session.player->of<Mercenaries>().keptOut[difficulty]});
}

const Answer<NFMsg::MercenaryQueryLimitReq> poolMarks([](Session& session, const auto& request) {
    sendPoolMarks(session, request.diff);
});

const Answer<NFMsg::MercenarySetLimitReq> markPool([](Session& session, const auto& request) {
    session.player->of<Mercenaries>().keptOut[request.diff] = numbers(request.limits);
    sendPoolMarks(session, request.diff);
});

const Answer<NFMsg::MercenaryBuyKingReq> poolPrivilege([](Session& session, const auto&) {
    constexpr int price = 300, privilege = int(game::TeamFlag::buyMercenary);
    Stock stock(session);
    const int flags = stock.get(AttributeName::flag);
    if (!(flags & privilege) && stock.pay(AttributeName::money, price))
        stock.set(AttributeName::flag, flags | privilege);
});

// ---- sweeps

const Answer<NFMsg::MercenarySweepReq> sweepRun([](Session& session, const auto&) {
    Stock stock(session);
    const int cleared = stock.get(AttributeName::mercenary_level) - 1;
    const int allowed =
        rows<game::GameParamData>().front().dayMercenaryCount + (stock.get(AttributeName::season_card_time) > 0);
    const auto* drops = row<game::MercenaryDropData>(cleared);
    if (!drops || stock.get(AttributeName::mercenary_week_limit) >= allowed) return;
    NFMsg::MercenarySweepAck ack{.gcoin = 20 * cleared, .gold = 1000 * cleared};
    stock.add(AttributeName::g_coin, ack.gcoin);
    stock.giveGold(ack.gold);
    for (const int item : numbers(drops->normal)) {
        stock.give(item, 1);
        ack.items.push_back({.configID = item, .num = 1});
    }
    stock.add(AttributeName::mercenary_week_limit, 1);
    session.send(ack);
});

// ---- finished runs

struct RunHistory {
    std::map<int, NFMsg::MsgMercenaryHistory> runs;
    int lastId = 0;
};

NFMsg::MsgMercenaryHistory madeUpRun(const Rival& player, int difficulty, bool endless, int points) {
    NFMsg::MsgMercenaryHistory run{.hard = difficulty,
                                   .win = true,
                                   .teamLevel = 1 + points % 5,
                                   .hp = 20 + points % 70,
                                   .totalTime = 600 + points % 300,
                                   .coin = 80,
                                   .winRound = 4,
                                   .failRound = 1,
                                   .winSRound = 3,
                                   .failSRound = 1,
                                   .teamPoint = points,
                                   .teamValue = 45,
                                   .equipValue = 12,
                                   .isendless = endless};
    for (const NFMsg::MsgPartner& hero : player.heroes)
        run.partners.push_back({.configID = hero.configID, .level = 1 + hero.configID % 3});
    return run;
}

const Veteran earlierRuns([](Player& player, const Clock& clock) {
    auto& history = player.of<RunHistory>();
    for (const int difficulty : {3, 4}) {
        auto& run = history.runs[++history.lastId] = madeUpRun(rival(difficulty), difficulty, false, 310 * difficulty);
        run.combatDate = clock.now() - (5 - difficulty) * Clock::day;
    }
});

const RunEnding keepInHistory([](Run& run, NFMsg::MercenaryCombatEndAck& end) {
    auto& history = run.session.player->of<RunHistory>();
    auto& kept = history.runs[++history.lastId] = {.combatDate = run.session.clock().now(),
                                                   .hard = run.told.config,
                                                   .win = end.win,
                                                   .teamLevel = run.told.level,
                                                   .hp = end.win ? run.told.hp : run.told.round,
                                                   .totalTime = end.time,
                                                   .coin = end.coin,
                                                   .winRound = end.winRound,
                                                   .failRound = end.failRound,
                                                   .winSRound = end.wins,
                                                   .failSRound = end.fails,
                                                   .teamPoint = end.teamPoint,
                                                   .teamValue = end.teamValue,
                                                   .equipValue = end.equipValue,
                                                   .isendless = run.told.isEndless};
    for (const auto& hero : end.partners) kept.partners.push_back({.configID = hero.configID, .level = hero.level});
    if (!end.win || run.told.isEndless) return;
    Stock(run.session).add(AttributeName::mercenary_week_limit, 1);
    countDeed(run.session, Deed::FinishRun);
    constexpr int normal = 2, hard = 3;
    if (run.told.config == normal) countDeed(run.session, Deed::FinishNormalRun);
    if (run.told.config == hard) countDeed(run.session, Deed::FinishHardRun);
});

std::string inQuotes(const NFMsg::MsgMercenaryHistory& run) { return '"' + game::SharesUtil::Serialize(run) + '"'; }
int numberIn(const WebRequest& request, const char* field) { return wire::readNumber<int>(request[field]).value_or(0); }

// None: nobody has that id.
RunHistory* historyOf(const WebRequest& request) {
    const auto player = request.server.players.find(numberIn(request, "account"));
    return player == request.server.players.end() ? nullptr : &player->second.of<RunHistory>();
}

const WebAnswer runHistory("xq7/xq7_mercenary_history.php", [](const WebRequest& request) {
    std::string reply;
    if (const RunHistory* history = historyOf(request))
        for (const auto& [id, run] : history->runs)
            reply += (reply.empty() ? "" : "&") + std::to_string(id) + "|" + inQuotes(run);
    return reply.empty() ? "0" : reply;
});

const WebAnswer forgetRun("xq7/xq7_mercenary_history_delete.php", [](const WebRequest& request) {
    if (RunHistory* history = historyOf(request)) history->runs.erase(numberIn(request, "record"));
    return std::string("0");
});

// ---- the ranking

const NFMsg::MsgMercenaryHistory* bestRun(const RunHistory& history, int difficulty) {
    const NFMsg::MsgMercenaryHistory* best = nullptr;
    for (const auto& [id, run] : history.runs)
        if (run.hard == difficulty && (!best || run.teamPoint > best->teamPoint)) best = &run;
    return best;
}

std::vector<Ranked> runBoard(Session& session, int difficulty) {
    const auto* own = bestRun(session.player->of<RunHistory>(), difficulty);
    return board(session, own ? own->teamPoint : 0, 400 * difficulty);
}

struct ShownRunScores {  // of the board that was asked for last, by player
    std::map<std::int64_t, int> points;
};

const Answer<NFMsg::MercenaryRankQueryReq> runRanking([](Session& session, const auto& request) {
    NFMsg::MercenaryRankQueryAck ack{.resetTime = nextDay(session)};
    for (const Ranked& one : runBoard(session, request.level)) {
        ack.rankInfo.push_back({.id = one.id,
                                .name = one.name,
                                .icon = one.head,
                                .rank = one.place,
                                .point = one.score,
                                .upvote = upvotes(session, one.id)});
        session.server.common.of<ShownRunScores>().points[one.id] = one.score;
        if (one.id == session.player->id) ack.myRank = one.place;
    }
    session.send(ack);
});

const WebAnswer rankedRun("xq7/xq7_mercenary_rank_partner.php", [](const WebRequest& request) {
    const int difficulty = numberIn(request, "level");
    if (const Rival* other = findRival(numberIn(request, "account")))
        return inQuotes(madeUpRun(*other, difficulty, numberIn(request, "isendless"),
                                  request.server.common.of<ShownRunScores>().points[other->id]));
    const RunHistory* history = historyOf(request);
    const auto* own = history ? bestRun(*history, difficulty) : nullptr;
    return own ? inQuotes(*own) : "0";
});

}  // namespace

}  // namespace sample
