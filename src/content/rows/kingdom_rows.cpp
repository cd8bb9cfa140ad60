/*
 * Splits the costs, links, roads and rewards of kingdom rows, and registers two parameter rows
 * without a step.
 */
#include "schema/tables/kingdom_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<KingdomParamData> prepareKingdomParam;
static const Prepare<KingdomTechRankData> prepareKingdomTechRank([](auto& row) {
    row.costList = pairs(take(row.cost));
});
static const Prepare<StrongholdData> prepareStronghold([](auto& row) { row.LinkTower = ints(take(row.cityLinkID)); });
static const Prepare<StrongholdParamData> prepareStrongholdParam;
static const Prepare<KingdomMapPosData> prepareKingdomMapPos([](auto& row) {
    // This cell is split with '|' given explicitly, so changing the default separator of pairs
    // does not affect it.
    row.roadList = pairs(take(row.road), '|');
});
static const Prepare<KingdomGenMobData> prepareKingdomGenMob([](auto& row) {
    row.rewardList = ints(take(row.reward));
});

}  // namespace game
