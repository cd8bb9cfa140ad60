// What a member does for his kingdom and gets from it: taxes, tasks, technologies and the market.
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/new_day.h"
#include "sample/server/shop.h"
#include "sample/server/stock.h"
#include "sample/server/tasks/tasks.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace sample {
namespace duties {

using game::AttributeName;

struct Progress {
    std::map<int, int> handIns;  // by task
    int units = 0;               // handed in
};
Progress& progress(Session& session) { return session.player->of<Progress>(); }
std::map<int, int>& researched(Session& session) { return session.player->of<KingdomTechnologies>().levels; }

const Answer<NFMsg::KingdomPayTaxesReq> taxes([](Session& session, const auto& request) {
    const auto* tax = row<game::KingdomPaytaxesData>(request.type);
    const bool inGold = request.type == 1;
    const auto count = inGold ? AttributeName::kingdom_taxes_gold_count : AttributeName::kingdom_taxes_money_count;
    Stock stock(session);
    if (!tax || !isMember(*session.player) || stock.get(count) >= tax->times) return;
    if (!stock.pay(inGold ? AttributeName::gold : AttributeName::money, tax->cost)) return;
    stock.add(AttributeName::kingdom_gold, tax->coin);
    addToKingdom(session, AttributeName::kingdom_money, tax->money);
    stock.add(count, 1);
    NFMsg::KingdomAck& record = session.player->of<Kingdom>().record;
    session.send(NFMsg::KingdomTaxesAck{record.total_taxes += tax->coin, record.week_taxes += tax->coin});
});

// ---- tasks

const NewDay newDuties([](Session& session, bool newWeek) {
    progress(session).handIns.clear();
    progress(session).units = 0;
    if (newWeek) session.player->of<Kingdom>().record.week_taxes = 0;
});

const Answer<NFMsg::KingdomTaskReq> tasks([](Session& session, const auto&) {
    NFMsg::LoadKingdomTaskAck all{.count = progress(session).units};
    for (const auto& task : rows<game::KingdomTaskData>())
        all.tasks.push_back({task.id, progress(session).handIns[task.id]});
    session.send(all);
});

const Answer<NFMsg::SubmitKingdomTaskReq> handIn([](Session& session, const auto& request) {
    const auto* task = row<game::KingdomTaskData>(request.config);
    const auto* level = row<game::KingdomData>(session.player->of<Kingdom>().record.level);
    if (!task || !level) return;
    Amounts items;
    int units = 0;
    for (const NFMsg::MsgRewardItem& one : request.items) {
        const auto* item = row<game::BagItemData>(one.config);
        if (!item || item->kingdomTaskType != task->type || item->quality < task->quality) return;
        items[one.config] += one.num;
        units += one.num;
    }
    Stock stock(session);
    if (units > level->taskCount - progress(session).units || !stock.pay(items)) return;
    stock.add(AttributeName::kingdom_gold, task->coin * units);
    addToKingdom(session, AttributeName::kingdom_money, task->kingdomMoney * units);
    session.send(
        NFMsg::KingdomTaskAck{.tasks = NFMsg::MsgKingdomTask{task->id, progress(session).handIns[task->id] += units},
                              .count = progress(session).units += units});
    countDeed(session, Deed::HandInToKingdom);
});

// ---- technologies

const game::KingdomTechRankData* rankOf(int technology, int level) {
    return row<game::KingdomTechRankData>(technology * 100 + level);
}

const Loading technologies([](Session& session) {
    NFMsg::LoadKingdomTechAck all;
    for (const auto& [id, level] : researched(session)) all.techs.push_back({id, level});
    if (isMember(*session.player)) session.send(all);
});

const Answer<NFMsg::KingdomTechReq> research([](Session& session, const auto& request) {
    if (!isMember(*session.player) || !row<game::KingdomTechData>(request.config)) return;
    int& level = researched(session)[request.config];
    const auto* next = rankOf(request.config, level + 1);
    Stock stock(session);
    if (!next || stock.get(AttributeName::kingdom_gold) < next->kingdomGold || !stock.pay(amounts(next->cost))) return;
    stock.add(AttributeName::kingdom_gold, -next->kingdomGold);
    session.send(NFMsg::KingdomTechAck{NFMsg::MsgKingdomTech{request.config, ++level}});
});

const Answer<NFMsg::KingdomTechResetReq> reset([](Session& session, const auto& request) {
    const auto known = researched(session).find(request.config);
    Stock stock(session);
    if (known == researched(session).end()) return;
    if (!stock.pay(AttributeName::money, rows<game::KingdomParamData>().back().kingdomTechResetCost)) return;
    NFMsg::KingdomTechResetAck refund{.tech = NFMsg::MsgKingdomTech{request.config, 0}};
    for (int& level = known->second; level > 0; --level) {
        const game::KingdomTechRankData& paid = *rankOf(request.config, level);
        refund.kingdom_gold += paid.kingdomGold;
        for (const auto& [item, count] : amounts(paid.cost))
            refund.rewarditem.push_back({.config = item, .num = count});
        stock.give(amounts(paid.cost));
    }
    stock.add(AttributeName::kingdom_gold, refund.kingdom_gold);
    session.send(refund);
});

// ---- the market

Shop market(const Session& session) {
    Shop shop{"kingdom", {}, nextDay(session)};
    for (const auto& one : rows<game::KingdomShopData>())
        shop.offers.push_back({one.id, one.itemid, one.itemcount, one.price, AttributeName::kingdom_gold});
    return shop;
}

const Answer<NFMsg::KingdomMarketQueryReq> goods([](Session& session, const auto&) {
    const Shop shop = market(session);
    session.send(NFMsg::LoadKingdomMarketAck{shop.list(session), shop.renewal});
});

const Answer<NFMsg::KingdomMarketBuyReq> purchase([](Session& session, const auto& request) {
    const auto* offer = row<game::KingdomShopData>(request.shopPos);
    const auto* level = row<game::KingdomData>(session.player->of<Kingdom>().record.level);
    if (!offer || !level || offer->needLevel > level->shopLevel) return;
    if (const auto left = market(session).buy(session, request.shopPos, request.buyCount))
        session.send(NFMsg::KingdomMarketAck{request.shopPos, *left});
});

}  // namespace duties
}  // namespace sample
