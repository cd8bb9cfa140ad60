/*
 * Three seasonal parameter rows register without a step, leaving their cells as they are.
 */
#include "schema/tables/seasonal_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<ChristmasParamData> prepareChristmasParam;
static const Prepare<YuanDanParamData> prepareYuanDanParam;
static const Prepare<SpringParamData> prepareSpringParam;

}  // namespace game
