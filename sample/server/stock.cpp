#include "sample/server/stock.h"

#include <algorithm>

#include "core/attribute_name.h"
#include "schema/bag.wire.h"
#include "schema/login.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace sample {

int Stock::count(int item) const {
    int all = 0;
    for (const NFMsg::MsgItem& stack : state.items)
        if (stack.configID == item) all += stack.num;
    return all;
}

void Stock::give(int item, int count) {
    constexpr int goldItem = 70;
    if (item == goldItem) return giveGold(count);
    if (count == 0 || !row<game::BagItemData>(item)) return;
    auto stack = std::ranges::find(state.items, item, &NFMsg::MsgItem::configID);
    if (stack == state.items.end()) {
        std::int64_t last = 0;
        for (const NFMsg::MsgItem& one : state.items) last = std::max(last, one.id);
        stack = state.items.insert(stack, {.id = last + 1, .configID = item, .num = 0});
    }
    stack->num += count;
    session.send(NFMsg::ItemAck{.item = *stack});
    if (stack->num == 0) state.items.erase(stack);
}
void Stock::give(const Amounts& items) {
    for (const auto& [item, count] : items) give(item, count);
}

void Stock::giveGold(int amount) {
    if (amount == 0) return;
    state.user.gold += amount;
    session.send(
        NFMsg::UserAttrAck{.id = session.player->id, .attr = int(game::AttributeName::gold), .value = state.user.gold});
}

bool Stock::pay(const Amounts& items, int gold) {
    if (state.user.gold < gold) return false;
    for (const auto& [item, needed] : items)
        if (needed < 0 || count(item) < needed) return false;
    for (const auto& [item, needed] : items) give(item, -needed);
    giveGold(-gold);
    return true;
}

}  // namespace sample
