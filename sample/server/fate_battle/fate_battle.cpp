// The fate battle. The buffs only count stars here: they don't change the fight.
#include "sample/server/fate_battle/fate_battle.h"

#include "sample/server/battle/battles.h"
#include "sample/server/city/city.h"
#include "sample/server/shop.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/fate_battle.wire.h"
#include "schema/tables/fate_battle_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

const game::FateBattleCopyData& openCopy() { return rows<game::FateBattleCopyData>().front(); }

const Veteran fateEvent([](Player& player, const Clock& clock) {
    player.of<CityEvents>().list.push_back({.type = int(game::CityEventType::FateBattle)});
    FateBattle& own = player.of<FateBattle>();
    own.start = clock.now() - 2 * Clock::day - Clock::hour;
    own.lastFight = clock.now() + 4 * Clock::day;
    own.end = clock.now() + 7 * Clock::day;
});

const Answer<NFMsg::FateBattleOpenReq> openFateBattle([](Session& session, const NFMsg::FateBattleOpenReq&) {
    const FateBattle& own = session.player->of<FateBattle>();
    session.send(NFMsg::FateBattleOpenAck{.copyId = own.start ? openCopy().id : 0,
                                          .startTime = own.start,
                                          .endTime = own.end,
                                          .finishedStars = own.best,
                                          .fatePoints = Stock(session).get(AttributeName::fatePoint),
                                          .formation = own.formation,
                                          .buffIDs = own.buffs,
                                          .endBattleTime = own.lastFight});
});

// ---- the fight

std::vector<NFMsg::MsgRewardItem> payForNewBest(Session& session, int stars) {
    constexpr int fatePointItem = 90;
    const int before = std::exchange(session.player->of<FateBattle>().best, stars);
    const int points = (stars - before) * rows<game::FateBattleParamData>().front().starCoin;
    Stock stock(session);
    stock.add(AttributeName::fatePoint, points);
    std::vector<NFMsg::MsgRewardItem> given{{.config = fatePointItem, .num = points}};
    for (const game::FateRewardData& reward : rows<game::FateRewardData>())
        if (before < reward.needStar && reward.needStar <= stars)
            std::ranges::move(stock.giveReward(reward.rewardId), std::back_inserter(given));
    return given;
}

const Answer<NFMsg::FateBattleStartReq> fightForStars([](Session& session, const NFMsg::FateBattleStartReq& request) {
    FateBattle& own = session.player->of<FateBattle>();
    own.buffs = request.buffIDs;
    own.formation = request.formation;
    int stars = 0;
    for (const int id : request.buffIDs)
        if (const auto* buff = row<game::FateBuffCellData>(id); buff && buff->type == 2) stars += buff->star;
    const int combat = openCopy().combat;
    fight(session,
          {.combat = combat, .first = playerSide(*session.player, request.formation), .second = mobSide(combat)},
          [stars](Session& session, const Outcome& outcome) {
              NFMsg::FateBattleCombatEndAck end{
                  .iswin = outcome.won, .stars = stars, .combatid = outcome.id, .copyId = openCopy().id};
              if (outcome.won && stars > session.player->of<FateBattle>().best)
                  end.reward = payForNewBest(session, stars);
              session.send(end);
          });
});

// ---- the shop

Shop fateShop() {
    Shop shop{"fate", {}};
    for (const game::FateBattleShopData& one : rows<game::FateBattleShopData>())
        shop.offers.push_back({one.id, one.itemid, one.itemcount, one.price * one.discount / 100,
                               one.priceType == 0 ? AttributeName::fatePoint : AttributeName::money});
    return shop;
}

void tellFateGoods(Session& session) { session.send(NFMsg::FateBattleShopLoadAck{.items = fateShop().list(session)}); }
const Loading fateGoodsAtSignIn(tellFateGoods);
const Answer<NFMsg::FateBattleShopLoadReq> listFateShop([](Session& session, const NFMsg::FateBattleShopLoadReq&) {
    tellFateGoods(session);
});

const Answer<NFMsg::FateBattleShopBuyReq> buyInFateShop([](Session& session,
                                                           const NFMsg::FateBattleShopBuyReq& request) {
    if (const auto left = fateShop().buy(session, request.itemid, request.count))
        session.send(NFMsg::FateBattleShopBuyAck{.shoppos = request.itemid, .leftcount = *left});
});

// ---- the ranking

const Answer<NFMsg::FateBattleRankDataReq> fateBoard([](Session& session, const NFMsg::FateBattleRankDataReq&) {
    NFMsg::FateBattleRankDataAck ack;
    for (const Ranked& one : board(session, session.player->of<FateBattle>().best, 14)) {
        ack.data.push_back({one.id, one.name, one.place, one.score, upvotes(session, one.id), one.head});
        if (!findRival(one.id)) ack.my_rank = one.place;
    }
    session.send(ack);
});

const Answer<NFMsg::FateBattlePlayerDataReq> fatePlayer([](Session& session,
                                                           const NFMsg::FateBattlePlayerDataReq& request) {
    const std::optional<Rival> player = anyPlayer(session, request.id);
    if (!player) return;
    const std::vector<int> ofARival{11, 1 + int(player->name.size() % 3), 13, 15};
    session.send(
        NFMsg::FateBattlePlayerDataAck{player->id, player->name, player->team,
                                       findRival(player->id) ? ofARival : session.player->of<FateBattle>().buffs});
});

}  // namespace
}  // namespace sample
