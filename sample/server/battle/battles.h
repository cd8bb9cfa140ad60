// The battles that the server computes, for all modes:
//     fight(session, {.combat = 401, .first = playerSide(*session.player), .second = rivalSide(rival(3))},
//           [](Session& session, const Outcome& outcome) { session.send(NFMsg::MyResultAck{.win = outcome.won}); });
#pragma once
#include <functional>

#include "sample/server/battle/sides.h"
#include "schema/battle.wire.h"

namespace Korvane {
class KorCombat;
}

namespace sample {

class LocalServer;
class Session;

struct Fight {
    int combat = 0;  // its row of CombatTable, which also gives the battle type
    Side first{}, second{};
    bool skip = false;     // played out at once, and the client gets none of it
    bool watched = false;  // the computer plays both sides, and the client gets all of it when it is ready
    std::string replay{};  // the name it is stored under; empty: its id
};

struct Outcome {
    std::int64_t id = 0;
    bool won = false;  // by the first side
    std::string replay;
    NFMsg::KorSettlementAck statistics;                // the first side first
    std::shared_ptr<const Korvane::KorCombat> combat;  // as it ended: round, winResult, its fighters

    // Of those who began on the first (0) or second side (1), by their ids: ten-thousandths of their hit points.
    std::map<std::int64_t, int> hpShares(int side) const;
    int fallen(int side) const;  // how many of them
};

// `ended` runs once: after the client has been told the result, or within this call when the fight is skipped.
// A fight that can't be set up answers "sKorCombatError" instead. One that the player had open is dropped.
void fight(Session& session, Fight what, std::function<void(Session&, const Outcome&)> ended);
// For made-up histories: it leaves a replay and statistics like any other. Without `combat`: it couldn't be set up.
Outcome playOut(LocalServer& server, Player& player, Fight what);

}  // namespace sample
