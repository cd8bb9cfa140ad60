/*
 * Splits a rank's reward cell into numbers; the question parameters register without a step.
 */
#include "schema/tables/team_dungeon_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<TeamCopyRankData> prepareTeamCopyRank([](auto& row) { row.mListReward = ints(take(row.reward)); });
static const Prepare<QuestionParamData> prepareQuestionParam;

}  // namespace game
