// What heroes give back: amounts of items, and gold.
#pragma once
#include <map>
#include <vector>

#include "model/item/icon_info.h"

namespace game {

class PartnerInfo;

void addItems(std::vector<IconPtr>& to, const std::map<int, int>& amounts);  // by config id
void addGold(std::vector<IconPtr>& to, int gold);                            // none: no icon
// What its abilities have cost, of those config ids that it has.
int spentOnAbilities(const PartnerInfo& hero, const std::vector<int>& abilities);

}  // namespace game
