#include "items/cards/card_needs.h"

#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace game {

namespace {

constexpr int fullGrid = 9;

int cardUnits(int star) { return star == 3 ? fullGrid : star == 2 ? 3 : star == 1; }

// Each star after the first opens a group of grids.
int neededUnits(const PartnerInfo& hero, const BagItemData& card) {
    int need = 0;
    for (int group = 1; group < hero.Star() && group < 100; ++group)
        if (const auto* grids = row<PartnerCardData>(hero.ConfigID() * 100 + group))
            need += fullGrid * int(std::ranges::count(grids->NeedCardList, card.partnerId));
    return need;
}

int heldUnits(const PartnerInfo& hero, const BagItemData& card) {
    int held = 0;
    for (const auto& [grid, config] : hero.PartnerCard()) {
        const auto* worn = row<BagItemData>(config);
        if (!worn || worn->partnerId != card.partnerId || worn->quality < card.quality) continue;
        held += worn->quality > card.quality ? fullGrid : cardUnits(worn->value);
    }
    return held;
}

int orangeUnits(const PartnerInfo& hero, const BagItemData& card) {
    int held = 0;
    for (const auto& [grid, config] : hero.PartnerCard())
        if (const auto* worn = row<BagItemData>(config);
            worn && worn->partnerId == card.partnerId && QualityType(worn->quality) == QualityType::Orange)
            held += cardUnits(worn->value);
    return held;
}

std::vector<CardNeed> bestFirst(std::vector<CardNeed> needs) {
    std::ranges::sort(needs, {},
                      [](const CardNeed& one) { return std::pair(-one.hero->Quality(), one.hero->ConfigID()); });
    return needs;
}

int ownedUnits(const ItemInfo& card) {
    int owned = 0;
    for (const ItemInfoPtr& stack : TeamManager::Instance->GetItemList(card.PartnerCard()))
        if (stack->Quality() >= card.Quality()) owned += stack->count * cardUnits(stack->Value());
    return owned;
}

}  // namespace

std::vector<CardNeed> CardNeeds(const ItemInfo& card) {
    const int owned = ownedUnits(card);
    std::vector<CardNeed> needs;
    for (const PartnerPtr& hero : TeamManager::Instance->GetPartnerList())
        if (const int lacking = neededUnits(*hero, card.ItemData()) - heldUnits(*hero, card.ItemData()); lacking > 0)
            needs.push_back({hero, lacking, owned});
    return bestFirst(std::move(needs));
}

std::vector<CardNeed> CardShopNeeds(const ItemInfo& card) {
    const int owned = ownedUnits(card);
    std::vector<CardNeed> needs;
    for (const PartnerPtr& hero : TeamManager::Instance->GetPartnerList()) {
        const int needed = neededUnits(*hero, card.ItemData());
        if (!hero->Ignore() && needed > 0 && needed != orangeUnits(*hero, card.ItemData()))
            needs.push_back({hero, std::max(0, needed - heldUnits(*hero, card.ItemData())), owned});
    }
    return bestFirst(std::move(needs));
}

}  // namespace game
