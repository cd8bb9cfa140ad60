/*
 * LegendParamData needs no step; registering it sets its Instance, if it has one.
 */
#include "schema/tables/contest_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<LegendParamData> prepareLegendParam;

}  // namespace game
