// Shares out the owned packs, from which the player chooses a material, among the materials that are short.
#pragma once
#include <map>
#include <vector>

#include "model/item/icon_info.h"

namespace game {

class PackSharing {
public:
    // Takes as much of the shortage as the pack still has: who asks first is served first. False: no owned pack gives
    // this material.
    bool Cover(const IItemInfo& material, int shortage);
    const std::vector<ItemPtr>& Taken() const { return taken_; }  // materials, each with the count to take out

private:
    std::map<int, int> packsLeft_;
    std::vector<ItemPtr> taken_;
};

}  // namespace game
