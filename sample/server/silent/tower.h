// What the server keeps of a player in the silent tower.
#pragma once
#include <optional>

#include "sample/server/design_rows.h"
#include "schema/silent_tower.wire.h"

namespace sample {

struct SilentTower {
    struct Run {
        int floor = 1, start = 1;
        std::vector<NFMsg::MsgFormationPos> heroes{};
        Amounts items{};
        std::map<int, int> bonuses{};  // how often each row of stats was gained
        std::vector<int> skills{};
        std::vector<NFMsg::MsgSilentMapGrid> cells{};
        NFMsg::SilentEndAck tally{};
    };
    int best = 0;     // floor
    int claimed = 0;  // the highest floor whose first reward was taken
    int bestPoints = 0;
    std::optional<Run> run;
};

std::vector<NFMsg::MsgSilentMapGrid> silentFloor(int floor);  // the same in every run

}  // namespace sample
