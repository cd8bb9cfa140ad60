/*
 * Splits recipe materials into pairs and a reward's runes into texts, which stay unparsed.
 */
#include "schema/tables/item_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<BagCombinData> prepareBagCombin([](auto& row) { row.protectMats = pairs(take(row.mats)); });
static const Prepare<RewardData> prepareReward([](auto& row) { row.runeList = texts(take(row.runes)); });

}  // namespace game
