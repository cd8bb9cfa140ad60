// The expedition's six rooms. They yield by their unlocked levels, whether or not heroes work there.
#include "sample/server/design_rows.h"
#include "sample/server/eternal/expedition.h"
#include "schema/tables/eternal_rows.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace sample {
namespace {

constexpr int roomCount = 6;

// Ties a room to its message and its design table. It has no data; inRoom passes an object of it
// so that a generic lambda can call these functions through its type.
template <class Ack, class Row> struct RoomKind {
    static void tell(Session& session, const auto& position) { session.send(Ack{position}); }
    // A position's config is also the id of its row, which must exist.
    static int price(const auto& position) { return row<Row>(position.config)->needHolywater; }
};

// Calls with the room's positions and its RoomKind.
template <class Work> void inRoom(NFMsg::MsgEternalCity& run, int room, Work work) {
    // The rooms' positions have different types, so work must be a generic lambda, compiled once
    // for each case. A room number outside 1 to 6 does nothing.
    switch (room) {
        case 1: return work(run.stone, RoomKind<NFMsg::EternalStoneAck, game::EcityStoneData>());
        case 2: return work(run.alchemy, RoomKind<NFMsg::EternalAlchemyAck, game::EcityAlchemyData>());
        case 3: return work(run.medical, RoomKind<NFMsg::EternalMedicalAck, game::EcityMedicalData>());
        case 4: return work(run.tombstone, RoomKind<NFMsg::EternalTombstoneAck, game::EcityTombstoneData>());
        case 5: return work(run.fun, RoomKind<NFMsg::EternalFunAck, game::EcityFunData>());
        case 6: return work(run.goddess, RoomKind<NFMsg::EternalGoddessAck, game::EcityGoddessData>());
    }
}

template <class Row> int unlockedYield(const auto& positions, int Row::*yield) {
    int sum = 0;
    // Locked positions, with suo at 0, add nothing. The member pointer names the column to sum, so
    // one function serves the different tables.
    for (const auto& position : positions)
        if (position.suo) sum += row<Row>(position.config)->*yield;
    return sum;
}

void restock(NFMsg::MsgEternalCityAlchemy& position, int turn) {
    // Neighbouring positions offer different supplies, and turn shifts them all: position 2 at
    // turn 3 offers 1520 + (1 + 3) % 6 = 1524.
    position.itemid = EternalRun::healingItem + (position.config - 1 + turn) % 6;
    position.itemcount = 1;
}

// The position gets this hero, or none for 0. Who stood there is free again, and he leaves any other position.
void staff(EternalRun& run, int room, int config, std::int64_t id) {
    // Goes through all the rooms, not just the one asked for, because the hero may still stand in
    // another.
    for (int other = 1; other <= roomCount; ++other)
        inRoom(run.state, other, [&](auto& positions, auto kind) {
            for (auto& position : positions) {
                const bool meant = other == room && position.config == config && position.suo;
                // Leaves alone a position that is neither the target nor held by this hero. For id
                // 0 only the target counts, or each empty position would match.
                if (!meant && (id == 0 || position.partnerid != id)) continue;
                // The one replaced loses his room, but not the hero being placed: his room is set
                // after the loop.
                if (auto* leaving = run.hero(position.partnerid); leaving && leaving->partnerid != id) leaving->pos = 0;
                position.partnerid = meant ? id : 0;
                kind.tell(run.session, position);
            }
        });
    if (auto* hero = run.hero(id)) hero->pos = room;
    run.tellHeroes();
}

const EternalAnswer<NFMsg::EternalRoomPartnerReq> placeHero([](EternalRun& run,
                                                           const NFMsg::EternalRoomPartnerReq& request) {
    staff(run, request.roomType, request.index, request.partner);
});

const EternalAnswer<NFMsg::EternalRoomRemoveReq> removeHero([](EternalRun& run,
                                                           const NFMsg::EternalRoomRemoveReq& request) {
    staff(run, request.roomType, request.index, 0);
});

const EternalAnswer<NFMsg::EternalRoomLockReq> unlockPosition([](EternalRun& run,
                                                             const NFMsg::EternalRoomLockReq& request) {
    inRoom(run.state, request.roomType, [&](auto& positions, auto kind) {
        // Positions open in their order, whichever one the player has in mind. If the water
        // doesn't suffice, the position stays locked.
        const auto next = std::ranges::find_if(positions, [](const auto& one) { return !one.suo; });
        if (next == positions.end() || !run.addWater(-kind.price(*next))) return;
        next->suo = 1;
        // Only alchemy positions have an itemid; a newly opened one gets its first offer at once.
        if constexpr (requires { next->itemid; }) restock(*next, 0);
        kind.tell(run.session, *next);
    });
});

const EternalAnswer<NFMsg::EternalAlchemyBuyReq> buyOffer([](EternalRun& run, const NFMsg::EternalAlchemyBuyReq& request) {
    for (NFMsg::MsgEternalCityAlchemy& offer : run.state.alchemy) {
        // The item must match as well as the position, so a request for an offer that has since
        // been restocked is ignored, as is one already sold.
        if (offer.config != request.pos || offer.itemid != request.itemid || offer.itemcount < 1) continue;
        // Paid before the offer is taken, so too little stone leaves it unsold.
        if (!run.addStone(-row<game::BagItemData>(offer.itemid)->matPrice)) return;
        --offer.itemcount;
        // Offers are drawn from the six supplies, for which the bag has stacks from the start.
        run.addItem(offer.itemid, 1);
        run.session.send(NFMsg::EternalAlchemyAck{offer});
    }
});

}  // namespace

void furnishRooms(NFMsg::MsgEternalCity& run) {
    constexpr int lineups[] = {101, 1, 3};  // that the veteran's heroes belong to
    for (int room = 1; room <= roomCount; ++room)
        inRoom(run, room, [&](auto& positions, auto) {
            for (const int lineup : lineups)
                positions.push_back({.config = int(positions.size()) + 1, .career = lineup});
        });
}

// Run by endFight for each fight won or paid away. It changes hit points without telling the
// client; arrive does that afterwards.
NFMsg::MsgEternalScience EternalRun::workRooms(bool afterBoss) {
    constexpr int goldItem = 70, expTonic = 15;
    NFMsg::MsgEternalScience yield{
        .YSCount = unlockedYield(state.stone, &game::EcityStoneData::sourceStone),
        .add_rate = unlockedYield(state.tombstone, &game::EcityTombstoneData::passcheCkpoint)};
    addStone(yield.YSCount);
    // A sum of 0 leaves the list empty, so nothing is gained and the counter below stays as it is.
    if (const int count = unlockedYield(state.fun, &game::EcityFunData::numBer))
        yield.JBItems = {{.config = goldItem, .num = count}};
    if (const int count = unlockedYield(state.goddess, &game::EcityGoddessData::num))
        yield.NSItems = {{.config = expTonic, .num = count}};
    gain(yield.JBItems);
    gain(yield.NSItems);
    state.info.edit().Fun += !yield.JBItems.empty();
    state.info.edit().Goddess += !yield.NSItems.empty();

    // The table's value is in percent, and full hit points are 10000: 5 becomes 500.
    const int healing = 100 * unlockedYield(state.medical, &game::EcityMedicalData::returnBlood);
    // The answer keeps the progress as it was before a revival below uses it up.
    state.mubei_progress = yield.mubei_progress = std::min(state.mubei_progress + yield.add_rate, 100);
    for (NFMsg::MsgEternalCityPartner& one : state.partners) {
        const int before = one.hp;
        // At 100 the first fallen hero in the list rises with half his hit points and the progress
        // returns to 0, so one call revives one at most. If nobody has fallen, it waits at 100.
        if (before == 0 && state.mubei_progress == 100) {
            state.mubei_progress = 0;
            yield.mubei.push_back({.partnerid = one.partnerid, .addhpRate = one.hp = fullHp / 2});
        } else if (before > 0 && before < fullHp && healing > 0) {
            one.hp = std::min(before + healing, fullHp);
            yield.medical.push_back({.partnerid = one.partnerid, .addhpRate = one.hp, .hpRate = before});
        }
    }

    for (NFMsg::MsgEternalCityAlchemy& offer : state.alchemy) {
        // New offers come only after a boss. The level serves as the turn: at level 2, position 1
        // offers 1522.
        if (!afterBoss || !offer.suo) continue;
        restock(offer, state.level);
        session.send(NFMsg::EternalAlchemyAck{offer});
    }
    return yield;
}

}  // namespace sample
