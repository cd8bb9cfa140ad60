/*
 * Splits a task's score rewards into pairs and its partners into numbers; the battle pass row has
 * no step.
 */
#include "schema/tables/task_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<BattlePassParamData> prepareBattlePassParam;
static const Prepare<UpTaskData> prepareUpTask([](auto& row) {
    row.ScoreAndReward = pairs(take(row.scoreReward));
    row.Partners = ints(take(row.partnerList));
});

}  // namespace game
