// A hero card to choose from: it lies in the bag, or in the grid of another hero.
#pragma once
#include <cstdint>

#include "model/fwd.h"

namespace game {

struct PcardItemInfo {
    ItemInfoPtr mItem;
    std::int64_t partnerid = 0;  // that hero; 0: in the bag
    int grid = 0;
};

}  // namespace game
