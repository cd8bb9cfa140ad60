// What the server keeps of a player's campaign, beside his attributes.
#pragma once
#include <map>
#include <optional>

#include "schema/campaign.wire.h"

namespace sample {

class Player;

struct Campaign {
    struct Fight {
        std::int64_t id = 0;
        int level = 0;
        bool helped = false;  // by a borrowed hero
    };
    std::map<int, NFMsg::MsgAdventure> levels;
    std::optional<Fight> fight;                                       // whose report is awaited
    bool fightsHere = false;                                          // the server computes his fights
    std::map<std::int64_t, NFMsg::AdventureCombatResultAck> results;  // by fight, for a report that comes again
};

int starsOf(Player& player);  // in the whole campaign

}  // namespace sample
