/*
 * Splits the cells of mercenary rows: shop costs, limits, drops and guides become number lists,
 * while recipe materials become pairs and an event's items become keyed pairs.
 */
#include "schema/tables/mercenary_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<MercenaryData> prepareMercenary([](auto& row) {
    row.shopPartnerCostList = ints(take(row.shopPartnerCost));
    row.protectReturnTravelCurrency = ints(take(row.returnTravelCurrency));
    // Passes '/' as the separator, where the lines around it rely on the default.
    row.extraCoinList = ints(take(row.extraCoin), '/');
    row.partnerLimitList = ints(take(row.partnerLimitCount));
    row.kingLimitList = ints(take(row.kingPartnerLimitCount));
});
static const Prepare<MercenaryLevelData> prepareMercenaryLevel([](auto& row) {
    row.protectShopPartnerRate = ints(take(row.shopPartnerRate));
});
static const Prepare<MercenaryCombinData> prepareMercenaryCombin([](auto& row) {
    row.protectMats = pairs(take(row.mats));
});
// The partner cell is handed over without take, unlike the guide's cell of the same name below, so
// this step does not empty it itself.
static const Prepare<MercenaryShopData> prepareMercenaryShop([](auto& row) { row.partners = everyId(row.partner); });
static const Prepare<MercenaryDropData> prepareMercenaryDrop([](auto& row) {
    row.normalList = ints(take(row.normal));
    row.endlessList = ints(take(row.infinity));
});
static const Prepare<MercenaryEventData> prepareMercenaryEvent([](auto& row) {
    row.valueList = ints(take(row.values));
    row.itemDic = keyedPairs(take(row.items));
});
static const Prepare<MercenaryGuideData> prepareMercenaryGuide([](auto& row) {
    row.PartnerList = ints(take(row.partner));
    row.DesList = ints(take(row.desLid));
});

}  // namespace game
