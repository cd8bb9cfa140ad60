// The next advancement of a hero: what it gives, and what it still lacks.
#pragma once
#include <vector>

#include "model/fwd.h"
#include "model/hero/attribute_sets.h"
#include "model/item/icon_info.h"

namespace game {

struct Advancement {
    int levelBefore = 0, levelAfter = 0;  // caps
    int needStar = 0;                     // 0: any

    // Materials that owned packs can give, each with the count to take out of them. They have to arrive first.
    std::vector<ItemPtr> fromPacks;
    ItemPtr missing;  // the first material that is short

    explicit Advancement(const PartnerInfo& hero);
};

}  // namespace game
