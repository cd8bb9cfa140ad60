// Who fights in a battle on the server. A mode takes one of the ready-made sides and changes what it needs.
#pragma once
#include <string>
#include <vector>

#include "sample/server/levels.h"
#include "schema/battle_setup.wire.h"
#include "schema/common.wire.h"

namespace sample {

class Player;
struct Rival;

struct Fighter {
    NFMsg::MsgPartner hero{};       // of a monster only `id` counts
    int mob = 0;                    // a monster's row; 0: it is the hero
    int cell = 0;                   // of a formation for a hero, of the battle's map for a monster
    int hpShare = 0;                // in ten-thousandths; 0: all
    std::vector<int> properties{};  // rows of stats that it gets besides
    std::vector<NFMsg::RuneProperty> runes{};
};

struct Side {
    std::int64_t id = -1;  // of its player; -1: the computer
    std::string name{};
    int head = 0;
    bool offline = false;  // the computer plays for it, and nothing waits for it
    std::vector<Fighter> fighters{};
    std::vector<int> buffs{}, cards{};  // of the whole side
    Levels heroCards{}, lineups{};      // lineups at 0 give no bonus
};

// The heroes that he has among these, with their hit points if the places tell of them.
Side playerSide(Player& player, const std::vector<NFMsg::MsgFormationPos>& places);
Side playerSide(Player& player, int formation = 1);  // one that he has saved
Side rivalSide(const Rival& rival);
Side mobSide(int combat);  // the monsters of a row of CombatTable

// For a battle that the client computes: what its mode's answer carries.
NFMsg::MsgCombat clientCombat(Player& player, int combat);
// A new id, for a battle of either kind, and the seed that goes with it.
std::int64_t nextCombatId(Player& player);
int seedOf(std::int64_t combatId);

}  // namespace sample
