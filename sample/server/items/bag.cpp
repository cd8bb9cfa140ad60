// Using, selling and decomposing what is in the bag.
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/bag.wire.h"
#include "schema/gear.wire.h"
#include "schema/hero.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace sample {
namespace {

constexpr int contractType = 12, boxType = 15, giftType = 17, cardType = 18, specialGiftType = 22;

const Veteran veteranStacks([](Player& player, const Clock&) {
    auto& state = player.of<PlayerState>();
    for (const int pack : {6049, 7012, 7013}) state.own(pack, 3);
    for (const int contract : {2004, 2010, 2011}) state.own(contract, 6);
    for (const int card : {6051, 6054, 6055, 6010, 6013, 6014, 6021, 6028, 6031}) state.own(card, 4);
    for (const int supply : {1541, 1542}) state.own(supply, 2);
});

// The row of the stack's item; none: the stack doesn't hold so many.
const game::BagItemData* holding(const Stock& stock, std::int64_t id, int count) {
    const auto stack = std::ranges::find(stock.state.items, id, &NFMsg::MsgItem::id);
    if (stack == stock.state.items.end() || count < 1 || stack->num < count) return nullptr;
    return row<game::BagItemData>(stack->configID);
}

// Takes so many of each, or with 0 whole stacks. Returns what they are worth.
int takeApart(Stock& stock, int type, const std::vector<int>& configs, int count) {
    int worth = 0;
    for (const int config : configs) {
        const auto* item = row<game::BagItemData>(config);
        const int taken = count ? count : stock.count(config);
        if (item && item->itemType == type && stock.pay({{config, taken}})) worth += taken * item->matPrice;
    }
    return worth;
}

void resolveContracts(Session& session, const std::vector<int>& configs, int count) {
    Stock stock(session);
    const int points = takeApart(stock, contractType, configs, count);
    stock.add(game::AttributeName::soul_point, points);
    session.send(NFMsg::PartnerSellAck{.suipian = points});
}

const Answer<NFMsg::ItemUseReq> useItem([](Session& session, const NFMsg::ItemUseReq& request) {
    Stock stock(session);
    const auto* item = holding(stock, request.itemId, request.count);
    if (!item || (item->itemType != boxType && item->itemType != giftType && item->itemType != specialGiftType)) return;
    stock.give(item->id, -request.count);
    if (item->attributeName) return stock.add(game::AttributeName(item->attributeName), item->value * request.count);
    const auto given = stock.giveReward(item->value, request.count);
    if (item->itemType != boxType) session.send(NFMsg::RewardGiftAck{.rewarditem = given});
});

const Answer<NFMsg::SellItemReq> sellItem([](Session& session, const NFMsg::SellItemReq& request) {
    Stock stock(session);
    const auto* item = holding(stock, request.itemId, request.count);
    if (!item || item->matPrice < 1) return;
    stock.give(item->id, -request.count);
    stock.giveGold(item->matPrice * request.count);
});

const Answer<NFMsg::PartnerResolveReq> resolveStacks([](Session& session, const NFMsg::PartnerResolveReq& request) {
    resolveContracts(session, request.configs, 0);
});

const Answer<NFMsg::PartnerResolveOneReq> resolveSome([](Session& session, const NFMsg::PartnerResolveOneReq& request) {
    resolveContracts(session, {request.config}, request.count);
});

const Answer<NFMsg::PCResolveReq> resolveCards([](Session& session, const NFMsg::PCResolveReq& request) {
    constexpr int goldAPoint = 10;
    Stock stock(session);
    const int points = takeApart(stock, cardType, request.configs, request.all ? 0 : request.count);
    stock.add(game::AttributeName::card_point, points);
    stock.giveGold(points * goldAPoint);
    session.send(NFMsg::PCResolveAck{.suipian = points, .gold = points * goldAPoint});
});

}  // namespace
}  // namespace sample
