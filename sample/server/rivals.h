// The other players: made up, and the same in every mode and on every player's card.
#pragma once
#include <string>
#include <vector>

#include "schema/common.wire.h"

namespace sample {

class Session;

struct Rival {
    std::int64_t id;  // fits 32 bits, and its last four digits name the local server
    std::string name;
    int head, level;
    std::vector<NFMsg::MsgPartner> heroes;         // `formation` is the cell that each stands on
    std::vector<NFMsg::MsgFormationPartner> team;  // the same ones, as lists show them
};

inline constexpr int rivalCount = 20;
const Rival& rival(int number);           // from 1, the strongest; after the last they begin again
const Rival* findRival(std::int64_t id);  // none: the player himself, or nobody

struct Ranked {
    std::int64_t id;
    std::string name;
    int head, level, score;
    int place;                                     // from 1
    std::vector<NFMsg::MsgFormationPartner> team;  // of the player: his first formation
};
// All rivals, with scores that fall evenly from `best`, and the player unless his score is 0. The best come first.
std::vector<Ranked> board(Session& session, int ownScore, int best);

}  // namespace sample
