#include "sample/server/items/runes.h"

#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace sample {

NFMsg::MsgRune& Runes::make(int item, int slot, int quality) {
    constexpr int maxHp = 1, attack = 3;
    return all.emplace_back(NFMsg::MsgRune{
        .id = ++lastId_,
        .config = item,
        .type = slot,
        .quality = quality,
        .property = {{.property = maxHp, .value = 40 * quality}, {.property = attack, .value = 4 * quality}},
        .score = 15 * quality});
}

NFMsg::MsgRune* Runes::find(std::int64_t id) {
    const auto found = std::ranges::find(all, id, &NFMsg::MsgRune::id);
    return found == all.end() ? nullptr : &*found;
}

namespace {

// The item and the count that the client promises before it asks.
std::pair<int, int> yieldOf(const NFMsg::MsgRune& rune) {
    constexpr int dust = 88, purple = 4, red = 6;
    if (rune.quality <= purple) return {dust, rune.quality == purple ? 40 : 8 * rune.quality};
    const auto* item = row<game::BagItemData>(rune.config);
    const auto* kind = item ? row<game::RuneData>(item->value) : nullptr;
    return {kind ? kind->materialId : dust, rune.quality == red ? 5 : 1};
}

const Veteran veteranRunes([](Player& player, const Clock&) {
    for (int slot = 1; slot <= 6; ++slot) {
        player.of<Runes>().make(5001, slot, 4);
        player.of<Runes>().make(5001 + slot, slot, slot);
    }
});

const Loading loadRunes([](Session& session) {
    session.send(NFMsg::LoadRuneAck{.runes = session.player->of<Runes>().all});
});

const Answer<NFMsg::RuneLockReq> lockRune([](Session& session, const NFMsg::RuneLockReq& request) {
    NFMsg::MsgRune* rune = session.player->of<Runes>().find(request.rune);
    if (!rune) return;
    rune->islock = !rune->islock;
    session.send(NFMsg::RuneAck{.rune = *rune, .add = true});
});

const Answer<NFMsg::RuneSellReq> sellRunes([](Session& session, const NFMsg::RuneSellReq& request) {
    auto& runes = session.player->of<Runes>();
    Amounts yield;
    for (const std::int64_t id : request.runes) {
        const NFMsg::MsgRune* rune = runes.find(id);
        if (!rune || rune->islock || rune->partner != 0) continue;
        const auto [item, count] = yieldOf(*rune);
        yield[item] += count;
        session.send(NFMsg::RuneAck{.rune = *rune, .add = false});
        std::erase_if(runes.all, [id](const NFMsg::MsgRune& one) { return one.id == id; });
    }
    Stock(session).give(yield);
    NFMsg::RuneSellAck ack;
    for (const auto& [item, count] : yield) ack.rewarditem.push_back({.config = item, .num = count});
    session.send(ack);
});

}  // namespace
}  // namespace sample
