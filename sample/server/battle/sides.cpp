#include "sample/server/battle/sides.h"

#include "sample/server/design_rows.h"
#include "sample/server/formation/lineups.h"
#include "sample/server/hero/skills.h"
#include "sample/server/player.h"
#include "sample/server/player_state.h"
#include "sample/server/rivals.h"
#include "schema/tables/battle_rows.wire.h"

namespace sample {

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
            side.fighters.push_back({.hero = *hero, .cell = place.pos, .hpShare = place.hprate});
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
