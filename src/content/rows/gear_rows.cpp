/*
 * Splits the cells of equipment, partner cards and runes. Costs and ingredients become pairs of
 * numbers, while plain id cells become lists. The source cells are emptied, so code that needs
 * them reads the lists.
 */
#include "schema/tables/gear_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<EquipData> prepareEquip([](auto& row) {
    row.protectNeedItem = pairs(take(row.needItem));
    row.protectUpNeedItem = pairs(take(row.upNeedItem));
});
static const Prepare<PartnerCardData> preparePartnerCard([](auto& row) {
    row.NeedCardList = ints(take(row.needCard));
});
static const Prepare<RuneData> prepareRune([](auto& row) {
    row.suitAbilityList = ints(take(row.suitAbility));
    row.reforgeList = pairs(take(row.reforgeCostItem));
});
static const Prepare<RuneCombinData> prepareRuneCombin([](auto& row) { row.itemList = pairs(take(row.items)); });

}  // namespace game
