/*
 * Splits rewards, recipe materials and talk lines of the paired mode into lists, and registers its
 * shop row without a step.
 */
#include "schema/tables/pair_run_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<MercenaryInfinityLibData> prepareMercenaryInfinityLib([](auto& row) {
    // Reads the partner cell without take, so the text is not moved out of the row here.
    row.protectPartnerList = everyId(row.partner);
});
static const Prepare<PairMercenaryData> preparePairMercenary([](auto& row) {
    row.rewardGoldList = ints(take(row.rewardGold));
    row.rewardStoneList = ints(take(row.rewardStone));
});
static const Prepare<PairMercenaryShopData> preparePairMercenaryShop;
static const Prepare<PairMercenaryCombineData> preparePairMercenaryCombine([](auto& row) {
    row.protectMats = pairs(take(row.mats));
});
static const Prepare<PairMercenaryParamData> preparePairMercenaryParam([](auto& row) {
    row.pmTalkList = ints(take(row.pmtalk));
});

}  // namespace game
