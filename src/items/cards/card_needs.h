// Which heroes still want a hero card. Cards are counted in one-star copies: two stars are 3, three are 9, a full grid.
#pragma once
#include <vector>

#include "model/fwd.h"

namespace game {

struct CardNeed {
    PartnerPtr hero;
    int lacking = 0;
    int owned = 0;  // in the bag, of this quality or a better one
};
std::vector<CardNeed> CardNeeds(const ItemInfo& card);  // of those who lack any, the best heroes first
// The card shop lists all whose grids for it aren't filled with cards of the highest quality.
std::vector<CardNeed> CardShopNeeds(const ItemInfo& card);

}  // namespace game
