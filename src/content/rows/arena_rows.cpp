/*
 * CompetitionParamData is registered without a step, so at most its Instance is set.
 */
#include "schema/tables/arena_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<CompetitionParamData> prepareCompetitionParam;

}  // namespace game
