// The new-year boss. Each player has one of his own here.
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

constexpr int newYearContract = 2016;

const game::YuanDanParamData& newYearParam() { return rows<game::YuanDanParamData>().back(); }
const game::YuanDanBossData& newYearBoss() { return rows<game::YuanDanBossData>().front(); }

const Veteran newYearGoods([](Player& player, const Clock&) {
    player.of<CityEvents>().list.push_back({.type = int(game::CityEventType::YuanDan)});
    player.of<PlayerState>().own(newYearContract, 10);
    player.of<PlayerState>().attribute(AttributeName::yuandan_point) = 200;
});

const Loading announceNewYear([](Session& session) {
    const Seasons& dates = session.player->of<Seasons>();
    if (dates.start != 0) session.send(NFMsg::YuanDanServerAck{dates.start, dates.end});
});

const NewDay newBossFights([](Session& session, bool) { session.player->of<BossHunt>().freeFights = 0; });

const Answer<NFMsg::YuanDanReq> bossState([](Session& session, const auto&) {
    const BossHunt& own = session.player->of<BossHunt>();
    session.send(NFMsg::YuanDanAck{.percent = own.life,
                                   .hurtvalue = own.damage,
                                   .count = own.freeFights,
                                   .jifen = Stock(session).get(AttributeName::yuandan_point),
                                   .elonglevel = newYearBoss().id});
});

// ---- a fight

void settleBossFight(Session& session, const Outcome& outcome) {
    BossHunt& own = session.player->of<BossHunt>();
    const int left = std::min(outcome.hpShares(1)[1], own.life);
    const bool beaten = left == 0;  // who only has more HP left after the last round has won, too
    NFMsg::YuanDanCombatEndAck result{.win = beaten,
                                      .addjifen = beaten ? newYearParam().killScore : newYearParam().score};
    for (const NFMsg::MsgSoldierSettlementInfo& hero : outcome.statistics.teams.at(0).infos)
        result.hurtvalue += hero.causeDamage;
    own.damage += result.hurtvalue;
    own.life = left;
    Stock stock(session);
    stock.add(AttributeName::yuandan_point, result.addjifen);
    result.rewarditem = stock.giveReward(beaten ? newYearBoss().killReward : newYearBoss().fightReward);
    if (beaten) {
        constexpr int contractSouls = 80, soulsForTheKill = 120;  // which the client promises besides
        stock.give(contractSouls, soulsForTheKill);
        result.rewarditem.push_back({.config = contractSouls, .num = soulsForTheKill});
    }
    session.send(result);
}

const Answer<NFMsg::YuanDanBattleReq> fightNewYearBoss([](Session& session, const auto&) {
    BossHunt& own = session.player->of<BossHunt>();
    Stock stock(session);
    if (own.life == 0) return;
    if (own.freeFights < newYearParam().maxFree)
        ++own.freeFights;
    else if (!stock.pay(AttributeName::money, newYearParam().Cost))
        return;
    Side boss = mobSide(newYearBoss().combatId);
    boss.name = "Lord Umber";
    boss.fighters.at(0).hpShare = own.life;
    fight(session,
          {.combat = newYearBoss().combatId,
           .first = playerSide(*session.player, stock.get(AttributeName::christmas_formation)),
           .second = std::move(boss)},
          settleBossFight);
});

// ---- hero, shop and ranking

const Answer<NFMsg::YuanDanRechargeReq> summonNewYearHero([](Session& session, const auto&) {
    summonWithContracts(session, newYearParam().yuandanPartnerId);
});

Shop newYearShop() { return eventShop("new year", rows<game::YuanDanShopData>(), 2, AttributeName::yuandan_point); }

const Answer<NFMsg::QueryYuanDanShopReq> listNewYearShop([](Session& session, const auto&) {
    session.send(NFMsg::YuanDanShopAck{newYearShop().list(session)});
});

const Answer<NFMsg::YuanDanShopBuyReq> buyInNewYearShop([](Session& session, const auto& request) {
    if (const auto left = newYearShop().buy(session, request.shopPos, 1))
        session.send(NFMsg::YuanDanShopBuyAck{request.shopPos, *left});
});

const Answer<NFMsg::YuanDanRankReq> newYearBoard([](Session& session, const auto&) {
    NFMsg::YuanDanRankAck all;
    for (const Ranked& one : board(session, session.player->of<BossHunt>().damage, 48350))
        all.ranks.push_back({one.id, one.head, one.name, one.score});
    session.send(all);
});

}  // namespace
}  // namespace sample
