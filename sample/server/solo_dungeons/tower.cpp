#include "sample/server/battle/battles.h"
#include "sample/server/city/city.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/new_day.h"
#include "sample/server/shop.h"
#include "sample/server/social/cards.h"
#include "sample/server/solo_dungeons/solo_dungeons.h"
#include "sample/server/veteran.h"
#include "schema/ranks.wire.h"
#include "schema/tables/solo_dungeon_rows.wire.h"

namespace sample {
namespace {

const Veteran towerClimber([](Player& player, const Clock&) {
    TowerClimb& own = player.of<TowerClimb>();
    own.floor = 6;
    own.best = own.firstReward = 11;
    for (const int hero : {1005, 1007, 1011, 1015})
        own.formations.push_back({.idx = int(own.formations.size()) + 1, .pos = {{2, heroId(hero)}}});
});

void sendTower(Session& session) {
    const TowerClimb& own = session.player->of<TowerClimb>();
    session.send(NFMsg::JiaLanDataAck{own.best, own.floor, own.won, nextWeek(session), own.tired,
                                      Stock(session).get(game::AttributeName::jialan_gold), own.firstReward,
                                      own.formations});
}

const NewDay newClimb([](Session& session, bool newWeek) {
    if (!newWeek) return;
    TowerClimb& own = session.player->of<TowerClimb>();
    own.floor = 1;
    own.won = 0;
    own.tired.clear();
});

// The same reward of several floors is given at once.
void passFloors(Session& session, int last) {
    TowerClimb& own = session.player->of<TowerClimb>();
    std::map<int, int> rewards;
    for (int level = own.floor; level <= last; ++level) {
        const game::JiaLanData& floor = *row<game::JiaLanData>(level);
        ++rewards[floor.reward];
        if (level >= own.firstReward) ++rewards[floor.firstReward];
    }
    for (const auto& [reward, times] : rewards) Stock(session).giveReward(reward, times);
    own.firstReward = std::max(own.firstReward, last + 1);
    own.floor = row<game::JiaLanData>(last + 1) ? last + 1 : last;
    own.best = std::max(own.best, own.floor);
    own.won = 0;
    own.tired.clear();
}

const Answer<NFMsg::JiaLanQueryReq> towerState([](Session& session, const NFMsg::JiaLanQueryReq&) {
    sendTower(session);
});

int lastSwept(const TowerClimb& own) { return (own.best - 1) / 5 * 5; }

const RedDot towerSweep(game::CityEventType::JiaLan, [](Session& session) {
    const TowerClimb& own = session.player->of<TowerClimb>();
    return own.floor <= lastSwept(own);
});

const Answer<NFMsg::JiaLanSweepReq> sweepTower([](Session& session, const NFMsg::JiaLanSweepReq&) {
    const TowerClimb& own = session.player->of<TowerClimb>();
    const int first = own.floor, last = lastSwept(own);
    if (first > last) return;
    passFloors(session, last);
    sendTower(session);
    session.send(NFMsg::JiaLanSweepAck{{first, last}});
});

const Answer<NFMsg::JiaLanResetReq> resetFloor([](Session& session, const NFMsg::JiaLanResetReq&) {
    TowerClimb& own = session.player->of<TowerClimb>();
    own.won = 0;
    own.tired.clear();
    session.send(NFMsg::JiaLanResetAck{});
});

const Answer<NFMsg::JiaLanFormationSetReq> saveTowerFormations([](Session& session,
                                                                  const NFMsg::JiaLanFormationSetReq& request) {
    session.player->of<TowerClimb>().formations = request.formation;
    session.send(NFMsg::JiaLanFormationAck{});
});

const Answer<NFMsg::JiaLanCombatReq> fightSubStage([](Session& session, const NFMsg::JiaLanCombatReq& request) {
    constexpr int top = 10;
    const int index = request.configid;
    if (index < 1 || index > top) return;
    const int combat = row<game::JiaLanSubData>(session.player->of<TowerClimb>().floor * 100 + index)->combatID;
    NFMsg::JiaLanCombatAck ack{.config = index};
    for (const NFMsg::MsgFormationPos& one : request.pos) ack.combatPartners.push_back(one.partnerid);
    fight(session, {.combat = combat, .first = playerSide(*session.player, request.pos), .second = mobSide(combat)},
          [ack](Session& session, const Outcome& outcome) mutable {
              TowerClimb& own = session.player->of<TowerClimb>();
              if (outcome.won) {
                  own.won |= 1 << (ack.config - 1);
                  own.tired.insert(own.tired.end(), ack.combatPartners.begin(), ack.combatPartners.end());
              }
              ack.iswin = outcome.won;
              ack.combatflag = own.won;
              if (outcome.won && ack.config == top) passFloors(session, own.floor);
              session.send(ack);
          });
});

// ---- the shop and the ranking

Shop towerShop(Session& session) {
    int byFloors = 0;
    for (const game::JiaLanData& floor : rows<game::JiaLanData>())
        if (floor.id <= session.player->of<TowerClimb>().best) byFloors = std::max(byFloors, floor.buyCount);
    Shop shop{"tower", {}, nextWeek(session)};
    for (const game::JiaLanShopData& one : rows<game::JiaLanShopData>())
        shop.offers.push_back({one.id, one.itemid, one.itemcount > 0 ? one.itemcount : byFloors, one.price,
                               one.priceType == 3 ? game::AttributeName::jialan_gold : game::AttributeName::money});
    return shop;
}

const Answer<NFMsg::QueryJiaLanShopReq> listTowerShop([](Session& session, const NFMsg::QueryJiaLanShopReq&) {
    session.send(NFMsg::JiaLanShopAck{towerShop(session).list(session)});
});

const Answer<NFMsg::JiaLanShopBuyReq> buyInTowerShop([](Session& session, const NFMsg::JiaLanShopBuyReq& request) {
    if (const auto left = towerShop(session).buy(session, request.shopPos, request.count))
        session.send(NFMsg::JiaLanShopBuyAck{request.shopPos, *left});
});

const Answer<NFMsg::JiaLanRankReq> towerBoard([](Session& session, const NFMsg::JiaLanRankReq&) {
    NFMsg::JiaLanRankAck ack;
    for (const Ranked& one : board(session, session.player->of<TowerClimb>().best, 20)) {
        if (one.score == 0) continue;
        ack.ranks.push_back(
            {.id = one.id, .head = one.head, .name = one.name, .level = one.score, .upvote = upvotes(session, one.id)});
        if (!findRival(one.id)) ack.mylevel = one.place;
    }
    session.send(ack);
});

}  // namespace
}  // namespace sample
