// A player's fate battle.
#pragma once
#include "schema/common.wire.h"

namespace sample {

struct FateBattle {
    std::int64_t start = 0, lastFight = 0, end = 0;  // without a start no copy is open for him
    int best = 0;                                    // stars
    std::vector<int> buffs;                          // these two of his last fight
    std::vector<NFMsg::MsgFormationPos> formation;
};

}  // namespace sample
