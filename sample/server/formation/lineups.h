#pragma once
#include <map>

namespace sample {

// Of a player: session.player->of<LineupLevels>().of(101)
struct LineupLevels {
    std::map<int, int> raised;
    int of(int lineup) const { return raised.contains(lineup) ? raised.at(lineup) : 1; }
};

}  // namespace sample
