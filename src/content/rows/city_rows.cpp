/*
 * Splits text cells into number lists and gives scene maps a default size.
 */
#include "schema/tables/city_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<NPCData> prepareNPC([](auto& row) { row.desList = ints(take(row.desLid)); });
static const Prepare<WorldBossParamData> prepareWorldBossParam([](auto& row) {
    row.OpenRewardList = ints(take(row.worldBossOpenReward));
});

static const Prepare<SceneMapData> prepareSceneMap([](auto& row) {
    // Each side is filled in by itself: 0 by 6 becomes 5 by 6.
    if (!row.mapRow) row.mapRow = 5;
    if (!row.mapCol) row.mapCol = 8;
});

}  // namespace game
