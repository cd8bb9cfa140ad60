#include "model/item/pack_sharing.h"

#include "model/hero_store.h"
#include "model/item/item_info.h"

namespace game {

bool PackSharing::Cover(const IItemInfo& material, int shortage) {
    const ItemPtr pack = heroStore().GetOptionalItemByMat(material);
    if (!pack || pack->Count() < 1) return false;
    int& left = packsLeft_.try_emplace(pack->ConfigId(), pack->Count()).first->second;
    if (const int taken = std::min(shortage, left); taken > 0) {
        left -= taken;
        taken_.push_back(ItemInfo::NewItemInfo(material.ConfigId(), taken));
    }
    return true;
}

}  // namespace game
