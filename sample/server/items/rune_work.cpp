// Wearing, rerolling, making and buying runes, and their sets.
#include "sample/server/hero/heroes.h"
#include "sample/server/items/runes.h"
#include "sample/server/new_day.h"
#include "sample/server/shop.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "schema/shops.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace sample {
namespace rune_work {

using NFMsg::MsgRune;

constexpr int red = 6, drawing = 5021;

Runes& runesOf(Session& session) { return session.player->of<Runes>(); }
void tell(Session& session, const MsgRune& rune) { session.send(NFMsg::RuneAck{.rune = rune, .add = true}); }

const game::RuneData* kindOf(const MsgRune* rune) {
    const auto* item = rune ? row<game::BagItemData>(rune->config) : nullptr;
    return item ? row<game::RuneData>(item->value) : nullptr;
}

const Veteran wornRunes([](Player& player, const Clock&) {
    auto& runes = player.of<Runes>();
    runes.make(5001, 2, red).partner = heroId(1002);
    runes.make(5001, 3, 4).partner = heroId(1002);
    runes.make(5002, 1, 3).partner = heroId(1003);
    auto& state = player.of<PlayerState>();
    state.own(drawing, 1);
    state.own(5011, 10);
    state.own(5016, 9);  // one short of a recipe
});

// ---- on heroes

// Pays for each rune that comes off, and tells of those first.
bool move(Session& session, const std::map<MsgRune*, std::int64_t>& wearers) {
    std::vector<MsgRune*> off;
    for (MsgRune& rune : runesOf(session).all) {
        const bool displaced = std::ranges::any_of(wearers, [&](const auto& one) {
            const auto& [moved, hero] = one;
            return moved == &rune ? hero != rune.partner : hero == rune.partner && moved->type == rune.type;
        });
        if (rune.partner != 0 && displaced) off.push_back(&rune);
    }
    const auto params = rows<game::GameParamData>();
    if (!Stock(session).pay(Amounts{}, int(off.size()) * params.begin()->runeTakeoff)) return false;
    for (MsgRune* rune : off) {
        rune->partner = 0;
        tell(session, *rune);
    }
    constexpr int epic = 4;
    for (const auto& [rune, hero] : wearers) {
        if (std::exchange(rune->partner, hero) == hero) continue;
        tell(session, *rune);
        if (hero && rune->quality >= epic) countDeed(session, Deed::WearEpicRune);
    }
    return true;
}

const Answer<NFMsg::RuneEquipReq> wear([](Session& session, const NFMsg::RuneEquipReq& request) {
    if (MsgRune* rune = runesOf(session).find(request.rune))
        move(session, {{rune, request.equip ? request.partner : 0}});
});

const Answer<NFMsg::RuneExchangeReq> exchange([](Session& session, const NFMsg::RuneExchangeReq& request) {
    std::map<MsgRune*, std::int64_t> wearers;
    for (MsgRune& rune : runesOf(session).all)
        if (rune.partner == request.partner1 || rune.partner == request.partner2)
            wearers[&rune] = rune.partner == request.partner1 ? request.partner2 : request.partner1;
    move(session, wearers);
});

// ---- new stats, new runes

const Answer<NFMsg::RuneResetReq> reset([](Session& session, const NFMsg::RuneResetReq& request) {
    MsgRune* rune = runesOf(session).find(request.rune);
    const game::RuneData* kind = kindOf(rune);
    if (!kind || !Stock(session).pay(amounts(kind->reforgeCostItem), kind->reforgeCostCoin)) return;
    rune->reset_property = rune->property;
    for (auto& stat : rune->reset_property) stat.value += stat.value / 8;
    session.send(NFMsg::RuneResetAck{.rune = *rune, .reset = true});
});

const Answer<NFMsg::RuneReplaceReq> accept([](Session& session, const NFMsg::RuneReplaceReq& request) {
    MsgRune* rune = runesOf(session).find(request.rune);
    if (!rune || rune->reset_property.empty()) return;
    rune->property = std::exchange(rune->reset_property, {});
    rune->score += rune->score / 8;
    session.send(NFMsg::RuneResetAck{.rune = *rune, .reset = false});
});

const Answer<NFMsg::RuneCombinReq> combine([](Session& session, const NFMsg::RuneCombinReq& request) {
    const auto* recipe = row<game::RuneCombinData>(request.item);
    for (const game::RuneData& kind : rows<game::RuneData>()) {
        if (!recipe || kind.drawId != recipe->id) continue;
        Amounts costs = amounts(recipe->items);
        costs[kind.materialId] += recipe->count;
        ++costs[drawing];
        if (!Stock(session).pay(costs, recipe->gold)) return;
        const MsgRune& rune = runesOf(session).make(kind.itemid, request.type, red);
        tell(session, rune);
        return session.send(NFMsg::RuneCombinAck{.rune = rune.id});
    }
});

bool isRune(const game::RuneShopData& offer) { return row<game::BagItemData>(offer.itemid)->itemType == 24; }

Shop runeShop(const Session& session) {
    Shop all{"runes", {}, nextDay(session)};
    for (const game::RuneShopData& offer : rows<game::RuneShopData>())
        all.offers.push_back({offer.id, offer.itemid, offer.itemcount > 0 ? offer.itemcount : -1, offer.price,
                              game::AttributeName::rune_point, isRune(offer) ? 0 : 1});
    return all;
}

const Answer<NFMsg::QueryRuneShopReq> offers([](Session& session, const NFMsg::QueryRuneShopReq&) {
    const Shop shop = runeShop(session);
    session.send(NFMsg::QueryRuneShopAck{.shopitems = shop.list(session), .refreshTime = shop.renewal});
});

const Answer<NFMsg::RuneShopBuyReq> buy([](Session& session, const NFMsg::RuneShopBuyReq& request) {
    const std::optional<int> left = runeShop(session).buy(session, request.shopPos, 1);
    if (!left) return;
    NFMsg::RuneShopBuyAck ack{.shoppos = request.shopPos, .leftcount = *left};
    if (const auto& offer = *row<game::RuneShopData>(request.shopPos); isRune(offer)) {
        const MsgRune& rune = runesOf(session).make(offer.itemid, 1 + *left % 6, offer.quality);
        tell(session, rune);
        ack.runeid = rune.id;
    }
    session.send(ack);
});

// ---- sets

struct Sets {
    std::vector<NFMsg::MsgRuneSet> all{{.index = 1}, {.index = 2}, {.index = 3}};
};

NFMsg::MsgRuneSet* setOf(Session& session, int index) {
    auto& sets = session.player->of<Sets>().all;
    return index >= 1 && index <= int(sets.size()) ? &sets[std::size_t(index - 1)] : nullptr;
}

const Answer<NFMsg::QueryRuneSetsReq> querySets([](Session& session, const NFMsg::QueryRuneSetsReq&) {
    session.send(NFMsg::QueryRuneSetsAck{.sets = session.player->of<Sets>().all});
});

const Answer<NFMsg::RuneSetOperateReq> operate([](Session& session, const NFMsg::RuneSetOperateReq& request) {
    NFMsg::MsgRuneSet* set = setOf(session, request.index);
    if (!set) return;
    const MsgRune* added = request.isAdd == 1 ? runesOf(session).find(request.id) : nullptr;
    std::erase_if(set->runes, [&](std::int64_t id) {
        const MsgRune* held = runesOf(session).find(id);
        return id == request.id || (added && held && held->type == added->type);
    });
    if (added) set->runes.push_back(added->id);
    session.send(NFMsg::RuneSetOperateAck{.set = *set});
});

const Answer<NFMsg::RuneSetExtendReq> extend([](Session& session, const NFMsg::RuneSetExtendReq&) {
    using game::AttributeName;
    auto& sets = session.player->of<Sets>().all;
    const auto* price = row<game::RunePresetData>(int(sets.size()) + 1);
    if (!price || !Stock(session).pay(price->priceType == 1 ? AttributeName::gold : AttributeName::money, price->price))
        return;
    sets.push_back({.index = price->id});
    session.send(NFMsg::RuneSetExtendAck{.sets = {sets.back()}});
});

const Answer<NFMsg::RuneSetRenameReq> rename([](Session& session, const NFMsg::RuneSetRenameReq& request) {
    NFMsg::MsgRuneSet* set = setOf(session, request.index);
    if (!set) return;
    set->setName = request.setName;
    session.send(NFMsg::RuneSetRenameAck{.index = set->index, .setName = set->setName});
});

const Answer<NFMsg::EquipRuneSetReq> wearSet([](Session& session, const NFMsg::EquipRuneSetReq& request) {
    const NFMsg::MsgRuneSet* set = setOf(session, request.presetIndex);
    if (!set) return;
    std::map<MsgRune*, std::int64_t> wearers;
    for (MsgRune& rune : runesOf(session).all) {
        const bool inSet = std::ranges::count(set->runes, rune.id) > 0;
        if (inSet || rune.partner == request.partnerID) wearers[&rune] = inSet ? request.partnerID : 0;
    }
    if (move(session, wearers)) session.send(NFMsg::EquipRuneSetAck{.set = *set});
});

}  // namespace rune_work
}  // namespace sample
