/*
 * Splits the cells of solo dungeon rows when they load. Careers, rewards, bans and the up and down
 * cells become number lists, while special braves and star rewards become pairs. One parameter row
 * registers without a step. The source cells are left empty.
 */
#include "schema/tables/solo_dungeon_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<BraveCopyData> prepareBraveCopy([](auto& row) {
    row.needCareerList = ints(take(row.needCareer));
    row.rewardList = ints(take(row.rewardID));
});
static const Prepare<BraveOpenDayData> prepareBraveOpenDay([](auto& row) {
    row.normalBraveList = ints(take(row.normalBraves));
    row.specBraveList = pairs(take(row.specBraves));
});
static const Prepare<JiaLanData> prepareJiaLan([](auto& row) { row.BanPartnerList = ints(take(row.banPartner)); });
static const Prepare<JiaLanSubData> prepareJiaLanSub([](auto& row) {
    row.upList = ints(take(row.up));
    row.downList = ints(take(row.down));
});
static const Prepare<JiaLanParamData> prepareJiaLanParam;
static const Prepare<TreeData> prepareTree([](auto& row) { row.RewardList = pairs(take(row.starReward)); });

}  // namespace game
