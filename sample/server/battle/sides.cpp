/*
 * Builds the two sides of a battle, from a player's own heroes, a rival's or a row of monsters,
 * and the message for a battle that the client computes. playerSide looks up the heroes of a
 * formation and passes each to addGrowth, which gathers rows of stats and rune properties on the
 * Fighter without summing them up. clientCombat takes its monsters from mobSide, so both kinds of
 * battle number and place them alike. Battle ids come from a count kept with the player, and a
 * seed follows from its id alone.
 */
#include "sample/server/battle/sides.h"

#include "sample/server/design_rows.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/items/runes.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/player.h"
#include "sample/server/player_state.h"
#include "sample/server/rivals.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace sample {

namespace {

// What the player has given a hero besides its level and its stars: advancements, awakenings, cards, bonds, his
// kingdom's technologies, equipment and runes.
void addGrowth(Player& player, Fighter& fighter) {
    const NFMsg::MsgPartner& hero = fighter.hero;
    const auto* kind = row<game::PartnerData>(hero.configID);
    if (!kind) return;
    const int advancements[] = {kind->upProperty, kind->up2Property, kind->up3Property};
    // The thousands of a hero's level count its advancements: 2035 takes the first two rows. They
    // must stay within 0 to 3, the length of the array.
    fighter.properties.assign(advancements, advancements + hero.level / 1000);
    // A key without a row is passed over here, so the lookups below can hand on their null
    // pointers.
    const auto add = [&fighter]<class Row>(const Row* given, int Row::*stats) {
        if (given) fighter.properties.push_back(given->*stats);
    };
    // An awakening's id joins the hero's configID and the number of a bit in awake_flag: row
    // 120103 belongs to hero 1201 and counts only while bit 3 is set.
    for (const auto& awakening : rows<game::PartnerAwakeData>())
        if (awakening.id / 100 == hero.configID && awakening.type == 0 && hero.awake_flag >> awakening.id % 100 & 1)
            add(&awakening, &game::PartnerAwakeData::configID);
    for (const NFMsg::MsgPartnerCard& card : hero.partnercards)
        add(row<game::BagItemData>(card.configid), &game::BagItemData::propertyID);
    const std::vector<int> bonds = numbers(kind->fates);
    // A bond counts only if this hero's `fates` name it. Bond 12 at level 3 reads row 1203.
    for (const NFMsg::MsgPartnerFate& bond : player.of<Bonds>().all)
        if (std::ranges::count(bonds, bond.configID) > 0)
            add(row<game::PartnerFateRankData>(bond.configID * 100 + bond.propertyLevel),
                &game::PartnerFateRankData::propertyID);
    // Technology 204 serves career 2, and at level 3 it reads row 20403. Without membership the
    // levels stay stored but give nothing.
    for (const auto& [technology, level] : player.of<KingdomTechnologies>().levels)
        if (technology / 100 == careerOf(hero.configID) && isMember(player))
            add(row<game::KingdomTechRankData>(technology * 100 + level), &game::KingdomTechRankData::property);
    for (const NFMsg::MsgEquip& piece : player.of<PlayerState>().equips) {
        const auto* item = piece.partnerid == hero.id ? row<game::BagItemData>(piece.configID) : nullptr;
        if (!item) continue;
        // A piece's level packs two numbers: with equipType 3, a level of 1207 reads levelProperty
        // from row 312 and upProperty from row 307.
        const int levels = item->equipType * 100;
        add(item, &game::BagItemData::propertyID);
        add(row<game::EquipData>(levels + piece.level % 10000 / 100), &game::EquipData::levelProperty);
        add(row<game::EquipData>(levels + piece.level % 100), &game::EquipData::upProperty);
    }
    // Runes carry their properties themselves, so these are copied whole and not looked up as
    // rows.
    for (const NFMsg::MsgRune& rune : player.of<Runes>().all)
        if (rune.partner == hero.id)
            fighter.runes.insert(fighter.runes.end(), rune.property.begin(), rune.property.end());
}

}  // namespace

Side playerSide(Player& player, const std::vector<NFMsg::MsgFormationPos>& places) {
    const PlayerState& state = player.of<PlayerState>();
    Side side{.id = player.id,
              .name = state.user.name,
              .head = state.user.head,
              .heroCards = player.of<SkillLevels>(),
              .lineups = player.of<LineupLevels>()};
    // A place whose hero he does not have is skipped, so the side can be smaller than the
    // formation, or empty.
    for (const NFMsg::MsgFormationPos& place : places)
        if (const auto hero = std::ranges::find(state.partners, place.partnerid, &NFMsg::MsgPartner::id);
            hero != state.partners.end())
            addGrowth(player,
                      side.fighters.emplace_back(Fighter{.hero = *hero, .cell = place.pos, .hpShare = place.hprate}));
    return side;
}

Side playerSide(Player& player, int formation) {
    const std::vector<NFMsg::MsgFormation>& saved = player.of<PlayerState>().formations;
    const auto found = std::ranges::find(saved, formation, &NFMsg::MsgFormation::idx);
    // A formation that was never saved gives a side with his name and no fighters.
    return playerSide(player, found == saved.end() ? std::vector<NFMsg::MsgFormationPos>() : found->pos);
}

Side rivalSide(const Rival& rival) {
    Side side{.id = rival.id, .name = rival.name, .head = rival.head, .offline = true};
    // Nothing passes through addGrowth here: a rival's heroes fight without further rows of stats
    // or runes.
    for (const NFMsg::MsgPartner& hero : rival.heroes) side.fighters.push_back({.hero = hero, .cell = hero.formation});
    return side;
}

Side mobSide(int combat) {
    const auto* fight = row<game::CombatData>(combat);
    Side side{.name = "Monsters", .lineups = {.others = fight ? fight->lineUpLevel : 0}};
    // Monsters are numbered from 1 in the order of the row; the size is read before the new one
    // joins.
    for (const auto& [cell, mob] : amounts(fight ? fight->mob : ""))
        side.fighters.push_back({.hero = {.id = std::ssize(side.fighters) + 1}, .mob = mob, .cell = cell});
    return side;
}

NFMsg::MsgCombat clientCombat(Player& player, int combat) {
    const auto* fight = row<game::CombatData>(combat);
    NFMsg::MsgCombat message{
        .id = nextCombatId(player), .battleType = fight ? fight->battleType : 0, .combatid = combat};
    message.randomSeed = seedOf(message.id);
    for (const Fighter& one : mobSide(combat).fighters)
        message.mobs.push_back({.id = one.hero.id, .config = one.mob, .pos = one.cell});
    return message;
}

// By the player, so that a walk meets the same battles every time.
std::int64_t nextCombatId(Player& player) {
    // As a type local to this function, it gives the count an entry in the player's state that no
    // other code can name.
    struct Fought {
        int count = 0;
    };
    // Player 42 gets 4200001, then 4200002. His ids stay apart from those of player 43 for his
    // first 100000 battles.
    return player.id * 100000 + ++player.of<Fought>().count;
}

// The product is taken in 64 bits and the remainder fits an int: id 4200001 gives 1047553214.
int seedOf(std::int64_t combatId) { return int(combatId * 7919 % 2147483647); }

}  // namespace sample
