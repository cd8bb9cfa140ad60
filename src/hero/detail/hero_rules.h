// What the hero window decides without its widgets.
#pragma once
#include "model/fwd.h"
#include "model/hero/stat_kinds.h"

namespace game {

struct BagCombinData;

// The hero before or behind this one among those that the book's filters let pass; it wraps at both ends.
PartnerPtr NeighbourOf(const PartnerPtr& hero, bool left);

int SilentBonus(PropertyType stat, int value);              // what the silent tower adds, while the player is in it
std::string StarLine(int property, int star, bool gained);  // empty: there is no such row

bool HasIngredients(const BagCombinData& recipe, int times);
bool canCombin(int config, int count);  // the bag holds the ingredients

}  // namespace game
