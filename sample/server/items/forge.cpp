// Forging and upping what heroes wear.
#include "sample/server/hero/heroes.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "schema/gear.wire.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace sample {
namespace forging {

// The digits of a level word: failures, forge level, up level.
constexpr int failure = 10000, forgeLevel = 100;

struct Piece {
    NFMsg::MsgEquip* equip = nullptr;
    int rows = 0, failures = 0, forged = 0, upped = 0;
    bool atCap = true;
};

Piece pieceOf(Session& session, std::int64_t hero, int slot) {
    for (NFMsg::MsgEquip* equip : Heroes(session).worn(hero)) {
        const auto* item = row<game::BagItemData>(equip->configID);
        if (equip->pos != slot || !item) continue;
        const int forged = equip->level % failure / forgeLevel, upped = equip->level % forgeLevel;
        const auto* cap = row<game::EquipUpData>(upped + 1);
        return {equip, item->equipType * 100, equip->level / failure, forged, upped, !cap || forged >= cap->maxLevel};
    }
    return {};
}

const Veteran orangeEquipment([](Player& player, const Clock&) {
    for (const int hero : {1002, 1003})
        for (int slot = 1; slot <= 6; ++slot)
            player.of<PlayerState>().equips.push_back({.id = 2600000 + hero * 10 + slot,
                                                       .pos = slot,
                                                       .configID = 4005 + 10 * slot,
                                                       .partnerid = heroId(hero)});
});

// Only the first try at a level that isn't certain fails.
const Answer<NFMsg::PartnerEquipForgeReq> forge([](Session& session, const NFMsg::PartnerEquipForgeReq& request) {
    const Piece piece = pieceOf(session, request.partnerid, request.pos);
    const auto* step = row<game::EquipData>(piece.rows + piece.forged + 1);
    const auto* odds = row<game::EquipLevelData>(piece.forged + 1);
    if (piece.atCap || !step || !odds || !Stock(session).pay(amounts(step->needItem), step->needGold)) return;
    const bool success = odds->successRate >= 100 || piece.failures > 0;
    int& level = piece.equip->level;
    level = success ? level % failure + forgeLevel : level + failure;
    session.send(NFMsg::PartnerEquipForgeAck{
        .partnerid = request.partnerid, .pos = request.pos, .success = success, .level = level});
    countDeed(session, Deed::WorkOnGear);
});

const Answer<NFMsg::PartnerEquipUpReq> up([](Session& session, const NFMsg::PartnerEquipUpReq& request) {
    const Piece piece = pieceOf(session, request.partnerid, request.pos);
    const auto* step = row<game::EquipData>(piece.rows + piece.upped + 1);
    if (!piece.equip || !piece.atCap || !step || !row<game::EquipUpData>(piece.upped + 2)) return;
    if (!Stock(session).pay(amounts(step->upNeedItem))) return;
    session.send(
        NFMsg::PartnerEquipUpAck{.partnerid = request.partnerid, .pos = request.pos, .level = ++piece.equip->level});
    countDeed(session, Deed::WorkOnGear);
});

}  // namespace forging
}  // namespace sample
