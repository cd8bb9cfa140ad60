/*
 * Splits the positions and next checkpoints of map rows, and the rewards of common rows, into
 * number lists; the text cells end up empty.
 */
#include "schema/tables/eternal_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<EcityMapData> prepareEcityMap([](auto& row) {
    row.PosList = ints(take(row.coorDinate));
    row.checkpointNextList = ints(take(row.checkpointNext));
});
static const Prepare<EcityCommonData> prepareEcityCommon([](auto& row) {
    row.rewardList = ints(take(row.ecityReward));
});

}  // namespace game
