// What each tab of the bag lists, and in which order.
#pragma once
#include <vector>

#include "model/fwd.h"

namespace game {

enum class BagItemType;

// A place in the bag's grid: a stack, a rune, or neither.
struct BagEntry {
    ItemInfoPtr item;
    RunePtr rune;
    explicit operator bool() const { return item || rune; }
    bool operator==(const BagEntry&) const = default;
};

using RuneKinds = std::vector<int>;  // the rune tab's filter, by config ids of rune items; empty: all

bool IsFreeRune(const RuneItemInfo& rune, const RuneKinds& kinds);  // on no hero, in no named set, of these kinds
bool IsRuneBagFull();

std::vector<BagEntry> ListStacks(BagItemType tab);
std::vector<BagEntry> ListRunes(const RuneKinds& kinds);  // also those beyond the bag's size

}  // namespace game
