// The winter matches, at any hour: a rival is found after two seconds, and gets ready when the player does.
#include "player/city_event.h"
#include "sample/server/battle/battles.h"
#include "sample/server/city/city.h"
#include "sample/server/new_day.h"
#include "sample/server/rivals.h"
#include "sample/server/seasonal/seasons.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/ranks.wire.h"
#include "schema/seasonal.wire.h"
#include "schema/tables/seasonal_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

constexpr int winterCombat = 46010, winterContract = 2013;

const game::ChristmasParamData& winterParam() { return rows<game::ChristmasParamData>().back(); }

std::string winRate(int wins, int fights) {
    const int share = 10000 * wins / std::max(fights, 1);
    return std::to_string(share / 100) + "." + std::to_string(100 + share % 100).substr(1) + "%";
}

struct Duelist {
    enum State { idle = 1, searching, paired, ready } state = idle;
    NFMsg::ChristmasAck record;
    std::int64_t fightTime = 0;
    int work = 0;  // the next step of the match

    const Rival& opponent() const { return rival(rivalCount - (record.combat_count + 3) % 6); }
    std::string rate() const { return winRate(record.win_count, record.combat_count); }
    NFMsg::ChristmasMatchAck match() const {
        const Rival& other = opponent();
        return {state, NFMsg::ChristmasPlayer{other.id, other.head, other.name, state, winRate(other.level, 70)},
                fightTime, record.combat_count + 1};
    }
};

const Veteran winterGoods([](Player& player, const Clock&) {
    player.of<CityEvents>().list.push_back({.type = int(game::CityEventType::Christmas)});
    player.of<Duelist>().record = {.combat_count = 3, .win_count = 2, .hight_wins = 2};
    player.of<PlayerState>().own(winterContract, 10);
    player.of<PlayerState>().attribute(AttributeName::christmas_point) = 300;
});

void sendWinterRecord(Session& session) {
    NFMsg::ChristmasAck record = session.player->of<Duelist>().record;
    record.point = Stock(session).get(AttributeName::christmas_point);
    record.formation = Stock(session).get(AttributeName::christmas_formation);
    session.send(record);
}

const Answer<NFMsg::ChristmasReq> winterRecord([](Session& session, const auto&) { sendWinterRecord(session); });

const Loading announceWinter([](Session& session) {
    const Seasons& dates = session.player->of<Seasons>();
    if (dates.start == 0) return;
    session.send(NFMsg::ChristmasServerAck{.state = 1, .start_time = dates.start, .end_time = dates.end});
    const Duelist& own = session.player->of<Duelist>();
    if (own.state == Duelist::idle) return;  // any word of a match would take him out of the city
    sendWinterRecord(session);
    session.send(NFMsg::ChristmasPlayerStateAck{session.player->id, own.state});
    if (own.state != Duelist::searching) session.send(own.match());
});

const NewDay newPoints([](Session& session, bool) { session.player->of<Duelist>().record.today_point = 0; });

// ---- a match

void settleDuel(Session& session, const Outcome& outcome) {
    Duelist& own = session.player->of<Duelist>();
    NFMsg::ChristmasAck& record = own.record;
    NFMsg::ChristmasCombatEndAck result{.win = outcome.won, .last_wins = record.now_wins, .last_rate = own.rate()};
    ++record.combat_count;
    record.win_count += outcome.won;
    result.now_wins = record.now_wins = outcome.won ? record.now_wins + 1 : 0;
    result.now_rate = own.rate();
    record.hight_wins = std::max(record.hight_wins, record.now_wins);
    record.combat_cd = int(session.clock().now() + winterParam().battleCd);
    const int points = std::min(outcome.won ? winterParam().christmasWinPoint : winterParam().christmasLosePoint,
                                winterParam().christmasdayPoint - record.today_point);
    record.today_point += points;
    Stock stock(session);
    stock.add(AttributeName::christmas_point, points);
    if (outcome.won) result.rewarditem = stock.giveReward(winterParam().christmasWinReward);
    session.send(result);
}

void beginDuel(Session& session) {
    Duelist& own = session.player->of<Duelist>();
    own.state = Duelist::idle;
    fight(session,
          {.combat = winterCombat,
           .first = playerSide(*session.player, Stock(session).get(AttributeName::christmas_formation)),
           .second = rivalSide(own.opponent())},
          settleDuel);
}

void getDuelistsReady(Session& session) {
    constexpr int countdown = 3;
    Duelist& own = session.player->of<Duelist>();
    if (own.state != Duelist::paired) return;
    session.cancel(own.work);
    own.state = Duelist::ready;
    own.fightTime = session.clock().now() + countdown;
    for (const std::int64_t id : {session.player->id, own.opponent().id})
        session.send(NFMsg::ChristmasPlayerStateAck{id, own.state});
    session.send(NFMsg::ChristmasMatchTimeAck{own.fightTime});
    session.later(countdown, beginDuel);
}

void pairDuelists(Session& session) {
    constexpr int deadline = 30;
    Duelist& own = session.player->of<Duelist>();
    own.state = Duelist::paired;
    own.fightTime = session.clock().now() + deadline;
    own.work = session.later(deadline, getDuelistsReady);
    session.send(own.match());
}

const Answer<NFMsg::ChristmasMatchReq> searchDuel([](Session& session, const NFMsg::ChristmasMatchReq& request) {
    Duelist& own = session.player->of<Duelist>();
    if (own.state < Duelist::paired) {
        session.cancel(own.work);
        own.state = request.start == 1 ? Duelist::searching : Duelist::idle;
        if (own.state == Duelist::searching) own.work = session.later(2, pairDuelists);
    }
    session.send(NFMsg::ChristmasPlayerStateAck{session.player->id, own.state});
});

const Answer<NFMsg::ChristmasReadyReq> duelistIsReady([](Session& session, const auto&) { getDuelistsReady(session); });

// ---- hero, shop and ranking

const Answer<NFMsg::ChristmasSummonReq> summonWinterHero([](Session& session, const auto&) {
    summonWithContracts(session, winterParam().christmasPartnerId);
});

Shop winterShop() { return eventShop("winter", rows<game::ChristmasShopData>(), 0, AttributeName::christmas_point); }

const Answer<NFMsg::QueryChristmasShopReq> listWinterShop([](Session& session, const auto&) {
    session.send(NFMsg::LoadChristmasShopAck{winterShop().list(session)});
});

const Answer<NFMsg::ChristmasShopBuyReq> buyInWinterShop([](Session& session, const auto& request) {
    if (const auto left = winterShop().buy(session, request.shopPos, 1))
        session.send(NFMsg::ChristmasShopBuyAck{request.shopPos, *left});
});

const Answer<NFMsg::ChristmasRankReq> winterBoard([](Session& session, const auto&) {
    const NFMsg::ChristmasAck& own = session.player->of<Duelist>().record;
    NFMsg::ChristmasRankAck all;
    for (const Ranked& one : board(session, own.win_count, 24)) {
        const int fights = findRival(one.id) ? one.score + 1 + one.place / 2 : own.combat_count;
        all.ranks.push_back({one.id, one.head, one.name, winRate(one.score, fights), fights});
    }
    session.send(all);
});

}  // namespace
}  // namespace sample
