#pragma once
#include <vector>

#include "model/item/icon_info.h"

namespace game::GameUtils {

// Asks whether to take these materials, each with its count, out of the owned packs that give them, and does so.
void OfferPacks(const std::vector<ItemPtr>& materials);

}  // namespace game::GameUtils
