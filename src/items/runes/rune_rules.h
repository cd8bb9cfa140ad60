// Which runes a list shows, and what moving them costs.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "items/bag/bag_lists.h"
#include "model/hero/stat_kinds.h"

namespace NFMsg {
struct MsgRuneSet;
}

namespace game {

using RunesBySlot = std::array<RunePtr, 6>;

// ---- lists; none of them holds a rune of a set
std::vector<RunePtr> RunesForSlot(int slot, const RuneKinds& kinds);  // worn ones too
std::vector<RunePtr> FreeRunes(int slot, const RuneKinds& kinds);
std::vector<RunePtr> RunesToDecompose(int kind, int quality);
std::vector<RunePtr> Padded(std::vector<RunePtr> runes, std::size_t perRow, std::size_t atLeast = 30);  // whole rows

struct StatChange {
    PropertyType stat;
    int shown;  // in shown units; never 0
    bool operator==(const StatChange&) const = default;
};
std::vector<StatChange> CompareRunes(const RuneItemInfo& old, const RuneItemInfo& fresh);  // gains first

// ---- on heroes
bool TakesRune(const PartnerInfo& hero, int slot);                       // its equipment there is good enough
int TakeOffCost(int runes);                                              // gold
int GetExchangeCount(const PartnerInfo& one, const PartnerInfo& other);  // runes that come off in a swap

// ---- sets
std::vector<NFMsg::MsgRuneSet> ListedRuneSets();  // the first three always
NFMsg::MsgRuneSet RuneSetOf(int index);           // an empty one when there is none
int MaxRuneSetCount();
std::string RuneSetName(const NFMsg::MsgRuneSet& set);
RunesBySlot RunesOfSet(const NFMsg::MsgRuneSet& set);  // those that the player still owns
int RuneSetCost(const NFMsg::MsgRuneSet& set, const PartnerInfo& receiver);

}  // namespace game
