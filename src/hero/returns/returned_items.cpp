#include "hero/returns/returned_items.h"

#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/item/property_icon_info.h"
#include "model/skill/ability_info.h"

namespace game {

void addItems(std::vector<IconPtr>& to, const std::map<int, int>& amounts) {
    for (const auto& [item, count] : amounts)
        if (IconPtr icon = ItemInfo::NewItemInfo(item, count)) to.push_back(std::move(icon));
}
void addGold(std::vector<IconPtr>& to, int gold) {
    if (gold > 0) to.push_back(std::make_shared<PropertyIconInfo>(AttributeName::gold, gold));
}

int spentOnAbilities(const PartnerInfo& hero, const std::vector<int>& abilities) {
    int gold = 0;
    for (const int config : abilities)
        if (const AbilityPtr ability = hero.GetAbilityInfo(config))
            for (int level = 1; level < ability->Level(); ++level) gold += ability->GetLevelUpNeedGold(level);
    return gold;
}

}  // namespace game
