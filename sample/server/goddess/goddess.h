// A player's goddess tower.
#pragma once
#include <map>

#include "schema/goddess.wire.h"

namespace sample {

class Session;

struct GoddessTower {
    int best = 0, cleared = 0;   // floors: ever, and in this period
    NFMsg::GoddessWarAck war{};  // without an id there is none; its teams are always there
    int wars = 0;
    std::map<std::int64_t, int> lost;  // hit points, by hero
    std::map<int, bool> bound;         // by team: it stands on the map, or has attacked in this round

    NFMsg::MsgGoddessTeam& team(int index);
    void sendHeroes(Session& session);
};

}  // namespace sample
