// What the server keeps of a player's Legend contest. A story begins in the finals with
//     player.of<LegendContest>().finals = true;
#pragma once
#include <array>

#include "sample/server/contests/squads.h"
#include "schema/legend.wire.h"

namespace sample {

struct LegendContest {
    static constexpr int teams = 3, heroLimit = 3;
    using Formations = std::array<std::vector<NFMsg::MsgFormationPos>, teams>;

    bool finals = false;
    int points = 1000;
    Formations defence, attack;
};

namespace legend {

// Battles until one side has won three.
struct Series {
    std::vector<NFMsg::MsgLegendHistoryLogData> battles;
    int wins = 0, losses = 0;  // of the attacker
};
Series playSeries(LocalServer& server, Player& player, const Squads& attacker, const Squads& defender);
Squads teamsOf(const Rival& rival);
std::vector<Ranked> standings(Session& session);
NFMsg::QueryLegendWarFinalAck finalsOf(Session& session);  // without the player's standing and teams

}  // namespace legend
}  // namespace sample
