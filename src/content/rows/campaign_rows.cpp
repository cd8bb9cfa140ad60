/*
 * Splits the reward, description, selection, task and dialogue cells of adventures and maps into
 * number lists. take leaves each source cell empty, so later code must read the lists.
 */
#include "schema/tables/campaign_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<AdventureData> prepareAdventure([](auto& row) { row.rewardList = ints(take(row.rewardid)); });
static const Prepare<MapData> prepareMap([](auto& row) {
    row.desList = ints(take(row.desLid));
    row.selectList = ints(take(row.selectLid));
    row.select1List = ints(take(row.selectDesOne));
    row.select2List = ints(take(row.selectDesTwo));
    row.taskList = ints(take(row.taskDes));
    row.combatDialogList = ints(take(row.combatDialog));
});

}  // namespace game
