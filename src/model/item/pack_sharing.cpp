#include "model/item/pack_sharing.h"

#include "model/hero_store.h"
#include "model/item/item_info.h"

namespace game {

bool PackSharing::Cover(const IItemInfo& material, int shortage) {
    const ItemPtr pack = heroStore().GetOptionalItemByMat(material);
    if (!pack || pack->Count() < 1) return false;
    int& left = packsLeft_.try_emplace(pack->ConfigId(), pack->Count()).first->second;
    const int each = heroStore().CountInPackage(material);
    if (const int opened = std::min((shortage + each - 1) / each, left); opened > 0) {
        left -= opened;
        taken_.push_back(ItemInfo::NewItemInfo(material.ConfigId(), opened * each));
    }
    return true;
}

}  // namespace game
