// For the walks and tests of the two contests.
#pragma once
#include "formation/modes/mode_array_window.h"
#include "sample/server/contests/legend.h"
#include "sample/server/hero/heroes.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/support/play.h"

namespace sample {

// Drags these kinds of heroes into the teams of the window, one team after the other.
inline void fillTeams(Play& play, game::ModeArrayWindow& window, const std::vector<std::vector<int>>& teams) {
    constexpr int cells[] = {2, 6, 8};
    for (int team = 1; const std::vector<int>& heroes : teams) {
        play.tap(engine::join("tabs/", team++));
        for (std::size_t i = 0; i < heroes.size(); ++i)
            play.drag(engine::join("heroes/", heroes[i]), gridCell(*window.mFormationUI, cells[i]));
    }
}

inline const std::vector<std::vector<int>> legendTeams{{1001, 1002, 1003}, {1005, 1006, 1007}, {1008, 1009, 1011}};

// As if the veteran had saved those.
inline void giveLegendDefence(Player& player) {
    for (std::size_t team = 0; team < legendTeams.size(); ++team)
        for (int cell = 1; const int kind : legendTeams[team])
            player.of<LegendContest>().defence[team].push_back({.pos = cell++, .partnerid = heroId(kind)});
}

}  // namespace sample
