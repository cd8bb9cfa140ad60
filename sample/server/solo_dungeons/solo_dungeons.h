// How far a player has come in the tower, the origin tree and the trials.
#pragma once
#include <map>
#include <vector>

#include "schema/solo_dungeons.wire.h"

namespace sample {

struct TowerClimb {
    int floor = 1, best = 1, firstReward = 1, won = 0;  // `won`: a bit for each sub-stage
    std::vector<std::int64_t> tired;
    std::vector<NFMsg::MsgFormation> formations;
};

struct OriginTree {
    std::map<int, int> stars;      // by stage: a bit for each condition
    std::map<int, int> claimed;    // by level: a bit for each chest
    int starsOf(int level) const;  // 0: of all
};

struct Trials {
    std::map<int, NFMsg::MsgBrave> records;
};

}  // namespace sample
