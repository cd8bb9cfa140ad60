#include "sample/server/battle/sides.h"

#include "sample/server/design_rows.h"
#include "sample/server/formation/lineups.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/hero/skills.h"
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
    const auto add = [&fighter]<class Row>(const Row* given, int Row::*stats) {
        if (given) fighter.properties.push_back(given->*stats);
    };
    const auto* kind = row<game::PartnerData>(hero.configID);
    const int advancement = hero.level / 1000;
    if (advancement > 0) add(kind, &game::PartnerData::upProperty);
    if (advancement > 1) add(kind, &game::PartnerData::up2Property);
    if (advancement > 2) add(kind, &game::PartnerData::up3Property);
    for (int node = 0; hero.awake_flag >> node != 0; ++node)
        if (const auto* awake = row<game::PartnerAwakeData>(hero.configID * 100 + node);
            awake && awake->type == 0 && (hero.awake_flag >> node & 1) != 0)
            fighter.properties.push_back(awake->configID);
    for (const NFMsg::MsgPartnerCard& card : hero.partnercards)
        add(row<game::BagItemData>(card.configid), &game::BagItemData::propertyID);
    const std::vector<int> bonds = kind ? numbers(kind->fates) : std::vector<int>();
    for (const NFMsg::MsgPartnerFate& bond : player.of<Bonds>().all)
        if (std::ranges::count(bonds, bond.configID) > 0)
            add(row<game::PartnerFateRankData>(bond.configID * 100 + bond.propertyLevel),
                &game::PartnerFateRankData::propertyID);
    const auto* model = kind ? row<game::ModelData>(kind->modelID) : nullptr;
    for (const auto& [technology, level] : player.of<KingdomTechnologies>().levels)
        if (model && technology / 100 == model->career && isMember(player))
            add(row<game::KingdomTechRankData>(technology * 100 + level), &game::KingdomTechRankData::property);
    for (const NFMsg::MsgEquip& piece : player.of<PlayerState>().equips) {
        const auto* item = piece.partnerid == hero.id ? row<game::BagItemData>(piece.configID) : nullptr;
        if (!item) continue;
        const int levels = item->equipType * 100;
        add(item, &game::BagItemData::propertyID);
        add(row<game::EquipData>(levels + piece.level % 10000 / 100), &game::EquipData::levelProperty);
        add(row<game::EquipData>(levels + piece.level % 100), &game::EquipData::upProperty);
    }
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
              .cardLevels = player.of<SkillLevels>().raised,
              .lineups = player.of<LineupLevels>().raised,
              .lineupLevel = 1};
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
    return playerSide(player, found == saved.end() ? std::vector<NFMsg::MsgFormationPos>() : found->pos);
}

Side rivalSide(const Rival& rival) {
    Side side{.id = rival.id, .name = rival.name, .head = rival.head, .offline = true, .lineupLevel = 1};
    for (const NFMsg::MsgPartner& hero : rival.heroes) side.fighters.push_back({.hero = hero, .cell = hero.formation});
    return side;
}

Side mobSide(int combat) {
    Side side{.name = "Monsters"};
    const auto* fight = row<game::CombatData>(combat);
    if (!fight) return side;
    side.lineupLevel = fight->lineUpLevel;
    for (const auto& [cell, mob] : amounts(fight->mob))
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
    struct Fought {
        int count = 0;
    };
    return player.id * 100000 + ++player.of<Fought>().count;
}

int seedOf(std::int64_t combatId) { return int(combatId * 7919 % 2147483647); }

}  // namespace sample
