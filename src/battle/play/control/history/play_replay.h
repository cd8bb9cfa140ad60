// Fetches a stored battle and shows it, if the player still waits for it. A failed request, or a name that the service
// doesn't know, starts nothing.
#pragma once
#include <string>

namespace game {

enum class ReplayHost { GameServer, Platform, Center };

// The web service knows the numbers.
enum class ReplayKind {
    Arena = 1,
    Peak = 2,
    Teach = 3,
    VortalWar = 4,
    KingdomWar = 5,
    Competition = 6,
    RecommendedFormation = 7,
    FunGame = 8,
    LegendContest = 9,
};

void PlayReplay(ReplayHost host, const std::string& name, ReplayKind kind);

}  // namespace game
