#include "sample/server/stock.h"

#include <algorithm>

#include "core/attribute_name.h"
#include "sample/server/tasks/tasks.h"
#include "schema/bag.wire.h"
#include "schema/login.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace sample {

using game::AttributeName;

static AttributeName currencyOf(int item) {
    constexpr int currencyType = 16;
    const auto* data = row<game::BagItemData>(item);
    return AttributeName(data && data->itemType == currencyType ? data->attributeName : 0);
}

int Stock::count(int item) const {
    if (const AttributeName currency = currencyOf(item); currency != AttributeName::None) return get(currency);
    int all = 0;
    for (const NFMsg::MsgItem& stack : state.items)
        if (stack.configID == item) all += stack.num;
    return all;
}

void Stock::give(int item, int count) {
    if (const AttributeName currency = currencyOf(item); currency != AttributeName::None) return add(currency, count);
    if (count == 0 || !row<game::BagItemData>(item)) return;
    NFMsg::MsgItem& stack = state.stack(item);
    stack.num += count;
    session.send(NFMsg::ItemAck{.item = stack});
    if (stack.num == 0) state.items.erase(state.items.begin() + (&stack - state.items.data()));
}
void Stock::give(const Amounts& items) {
    for (const auto& [item, count] : items) give(item, count);
}

bool Stock::pay(const Amounts& items, int gold) {
    if (state.user.gold < gold) return false;
    for (const auto& [item, needed] : items)
        if (needed < 0 || count(item) < needed) return false;
    for (const auto& [item, needed] : items) give(item, -needed);
    giveGold(-gold);
    return true;
}

int Stock::get(AttributeName name) const { return state.attribute(name); }

void Stock::set(AttributeName name, int value) {
    state.attribute(name) = value;
    session.send(NFMsg::UserAttrAck{.id = session.player->id, .attr = int(name), .value = value});
}

void Stock::add(AttributeName name, int amount) {
    if (amount != 0) set(name, get(name) + amount);
    if (name == AttributeName::vp && amount < 0) countDeed(session, Deed::SpendStamina, -amount);
    if (name == AttributeName::gold && amount > 0) countDeed(session, Deed::EarnGold, amount);
    if (name == AttributeName::honor && amount > 0) countDeed(session, Deed::EarnArenaPoints, amount);
}

bool Stock::pay(AttributeName currency, std::int64_t price) {
    if (price < 0 || get(currency) < price) return false;
    add(currency, -int(price));
    return true;
}

std::vector<NFMsg::MsgRewardItem> Stock::giveReward(int reward, int times) {
    const auto* data = row<game::RewardData>(reward);
    if (!data) return {};
    constexpr int goldItem = 70, moneyItem = 71, generalCoinItem = 73, peakCoinItem = 81;
    Amounts all{{goldItem, data->gold},
                {moneyItem, data->money},
                {generalCoinItem, data->gcoin},
                {peakCoinItem, data->peakcoin}};
    const std::vector<int> items = numbers(data->itemIds);  // "item,unused,count;..."
    for (std::size_t i = 0; i + 2 < items.size(); i += 3) all[items[i]] += items[i + 2];

    std::vector<NFMsg::MsgRewardItem> given;
    for (const auto& [item, count] : all)
        if (count > 0) {
            give(item, count * times);
            given.push_back({.config = item, .num = count * times});
        }
    return given;
}

}  // namespace sample
