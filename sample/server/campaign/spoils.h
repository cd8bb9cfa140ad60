// What the campaign's levels and stars and a won fight of the roaming map bring: experience, too.
#pragma once
#include <vector>

#include "schema/common.wire.h"

namespace sample {

class Session;

struct Spoils {
    int gold = 0, teamExp = 0, heroExp = 0;
    std::vector<NFMsg::MsgRewardItem> items;  // without the gold
    std::vector<std::int64_t> heroes;         // of the campaign's formation: they got the experience
};

// Gives rows of RewardTable, and tells the client of every change.
Spoils giveSpoils(Session& session, const std::vector<int>& rewards);

}  // namespace sample
