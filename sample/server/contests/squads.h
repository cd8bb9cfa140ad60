// The teams of the two contests, in which a player fields several at once.
#pragma once
#include <span>

#include "sample/server/battle/battles.h"
#include "sample/server/rivals.h"
#include "schema/shares_util.h"

namespace sample {

struct Squad {
    Side side;
    std::vector<NFMsg::MsgFormationPartner> heroes;  // as lists show them
};
using Squads = std::vector<Squad>;

Squads squadsOf(const Rival& rival, std::span<const int> sizes);  // no hero stands in two
Squads squadsOf(Player& player, std::span<const std::vector<NFMsg::MsgFormationPos>> formations);

// The rivals on offer after so many refreshes: always others, and never the five best.
std::vector<const Rival*> offer(int refreshes, int count);
const Ranked& rowOf(const std::vector<Ranked>& board, std::int64_t player);  // he must be on it

// A list of records as the web service writes it.
template <class Record> std::string listText(const std::vector<Record>& records) {
    std::string bytes;
    for (const Record& record : records) wire::appendRow(bytes, Record::wireType, &record);
    return wire::toBase64(bytes);
}

}  // namespace sample
