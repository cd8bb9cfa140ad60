// The silent tower: a run from its start to its end, its items, the shop and the board. Its cells: tower_cells.cpp.
#include "sample/server/silent/tower.h"

#include "sample/server/new_day.h"
#include "sample/server/rivals.h"
#include "sample/server/shop.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/ranks.wire.h"
#include "schema/shops.wire.h"
#include "schema/tables/silent_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

constexpr int unhurt = 10000, healingItem = 1531, revivingItem = 1532, bossItem = 1533;

const game::SilentParamData& towerRules() { return rows<game::SilentParamData>().back(); }
SilentTower& towerOf(Session& session) { return session.player->of<SilentTower>(); }

void sendTower(Session& session) {
    const SilentTower& tower = towerOf(session);
    const Stock stock(session);
    session.send(NFMsg::QuerySilentAck{.maxfloor = tower.best,
                                       .will = stock.get(AttributeName::will),
                                       .nowfloor = tower.run ? tower.run->floor : 0,
                                       .partner = tower.run ? tower.run->heroes : std::vector<NFMsg::MsgFormationPos>(),
                                       .silent_gold = stock.get(AttributeName::silent_gold),
                                       .silent_reward = tower.claimed});
}

void sendRun(Session& session) {
    const SilentTower& tower = towerOf(session);
    if (!tower.run) return;
    const Stock stock(session);
    NFMsg::SilentAck run{.silent_id = session.player->id,
                         .floor = tower.run->floor,
                         .partner = tower.run->heroes,
                         .will = stock.get(AttributeName::will),
                         .grid = tower.run->cells,
                         .skill = tower.run->skills,
                         .silent_gold = stock.get(AttributeName::silent_gold),
                         .start_floor = tower.run->start,
                         .maxfloor = tower.best};
    for (const auto& [item, count] : tower.run->items) run.item.push_back({.config = item, .num = count});
    for (const auto& [bonus, count] : tower.run->bonuses) run.property.push_back({bonus, count});
    session.send(run);
}

const Veteran towerGoods([](Player& player, const Clock&) {
    auto& state = player.of<PlayerState>();
    state.attribute(AttributeName::will) = 80;
    for (int item = 1531; item <= 1534; ++item) state.own(item, 5);
});

const Loading towerState([](Session& session) {
    sendTower(session);
    sendRun(session);
});

const Answer<NFMsg::QuerySilentReq> queryTower([](Session& session, const auto&) { sendTower(session); });

// ---- a run

const Answer<NFMsg::SilentReq> startRun([](Session& session, const NFMsg::SilentReq& request) {
    SilentTower& tower = towerOf(session);
    if (!tower.run && !request.partner.empty()) {
        Stock stock(session);
        Amounts items;
        for (const NFMsg::MsgRewardItem& item : request.item) items[item.config] += std::max(item.num, 0);
        if (request.floor < 1 || request.floor > std::max(1, tower.best - towerRules().startFloor)) return;
        if (stock.get(AttributeName::will) < towerRules().willCost || !stock.pay(items)) return;
        stock.pay(AttributeName::will, towerRules().willCost);
        tower.run = {request.floor, request.floor, request.partner, items, {}, {}, silentFloor(request.floor)};
    }
    sendRun(session);
});

const Answer<NFMsg::SilentSetPartnerReq> placeClimber([](Session& session, const NFMsg::SilentSetPartnerReq& request) {
    auto& run = towerOf(session).run;
    if (!run) return;
    for (NFMsg::MsgFormationPos& hero : run->heroes)
        if (hero.partnerid == request.partner->partnerid) {
            hero.pos = request.partner->pos;
            session.send(NFMsg::SilentPartnerAck{hero});
        }
});

const Answer<NFMsg::SilentNextFloorReq> climb([](Session& session, const auto&) {
    auto& run = towerOf(session).run;
    if (!run || towerOf(session).best < run->floor || run->floor >= towerRules().openedFloor) return;
    if (!Stock(session).pay(AttributeName::will, towerRules().willCost)) return;
    run->cells = silentFloor(++run->floor);
    session.send(NFMsg::SilentNextFloorAck{run->floor, run->cells});
});

// The items that are left come home.
const Answer<NFMsg::SilentEndReq> endRun([](Session& session, const auto&) {
    SilentTower& tower = towerOf(session);
    if (!tower.run) return;
    NFMsg::SilentEndAck tally = tower.run->tally;
    tally.point = 10 * tally.monster_count + 30 * tally.elite_count + 100 * tally.boss_count;
    tally.silent_gold = tally.point;
    tower.bestPoints = std::max(tower.bestPoints, tally.point);
    Stock stock(session);
    stock.add(AttributeName::silent_gold, tally.silent_gold);
    std::erase_if(tower.run->items, [](const auto& item) { return item.second == 0; });
    stock.give(tower.run->items);
    tower.run.reset();
    session.send(tally);
});

const Answer<NFMsg::SilentRewardReq> claimFirstClear([](Session& session, const auto&) {
    SilentTower& tower = towerOf(session);
    const auto* floor = row<game::SilentData>(tower.claimed + 1);
    if (!floor || floor->id > tower.best) return;
    Stock(session).giveReward(floor->firstReward);
    session.send(NFMsg::SilentRewardAck{++tower.claimed});
});

// ---- its items

int freeCell(const SilentTower::Run& run) {
    int cell = 0;
    while (std::ranges::count(run.heroes, cell, &NFMsg::MsgFormationPos::pos) > 0) ++cell;
    return cell;
}

const Answer<NFMsg::SilentUseItemReq> useRunItem([](Session& session, const NFMsg::SilentUseItemReq& request) {
    auto& run = towerOf(session).run;
    if (!run || run->items[request.item] < 1) return;
    NFMsg::SilentUseItemAck used{request.item, --run->items[request.item]};
    for (NFMsg::MsgFormationPos& hero : run->heroes) {
        const bool healed = request.item == healingItem && hero.hprate > 0 && hero.hprate < unhurt;
        const bool revived = request.item == revivingItem && hero.hprate == 0 && hero.partnerid == request.partner;
        if (revived) hero.pos = freeCell(*run);
        if (healed || revived)
            used.partner.push_back({hero.partnerid, unhurt - std::exchange(hero.hprate, unhurt), hero.pos});
    }
    for (NFMsg::MsgSilentMapGrid& cell : run->cells)
        if (request.item == bossItem && cell.type == 2 && cell.subtype == 2) {
            cell.canMove = true;
            session.send(NFMsg::SilentMapAck{cell});
        }
    run->tally.zhiliao_count += request.item == healingItem;
    run->tally.fuhuo_count += request.item == revivingItem;
    run->tally.yixing_count += request.item == bossItem;
    session.send(used);
});

// ---- shop and board

Shop towerShop(Session& session) {
    int allowed = 0;
    for (const auto& floor : rows<game::SilentData>())
        if (floor.id <= towerOf(session).best) allowed = std::max(allowed, floor.buyCount);
    Shop shop{"silent", {}, nextWeek(session)};
    for (const auto& one : rows<game::SilentShopData>())
        shop.offers.push_back(
            {one.id, one.itemid, one.itemcount ? one.itemcount : allowed, one.price, AttributeName::silent_gold});
    return shop;
}

const Answer<NFMsg::QuerySilentShopReq> listTowerShop([](Session& session, const auto&) {
    const Shop shop = towerShop(session);
    session.send(NFMsg::LoadSilentShopAck{shop.list(session), shop.renewal});
});

const Answer<NFMsg::SilentShopBuyReq> buyInTower([](Session& session, const NFMsg::SilentShopBuyReq& request) {
    if (const auto left = towerShop(session).buy(session, request.shopPos, request.buyCount))
        session.send(NFMsg::SilentShopBuyAck{request.shopPos, *left});
});

const Answer<NFMsg::SilentRankReq> towerBoard([](Session& session, const auto&) {
    constexpr int pointsAFloor = 150;
    NFMsg::SilentRankAck answer;
    for (const Ranked& one : board(session, towerOf(session).bestPoints, 12 * pointsAFloor)) {
        const bool own = one.id == session.player->id;
        if (own) answer.myRank = one.place;
        answer.rankInfo.push_back({one.id, one.name, one.head, one.place,
                                   own ? towerOf(session).best : std::max(1, one.score / pointsAFloor), one.score,
                                   upvotes(session, one.id)});
    }
    session.send(answer);
});

}  // namespace
}  // namespace sample
