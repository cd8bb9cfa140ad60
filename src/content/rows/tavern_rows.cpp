/*
 * ExploreRefreshData registers without a step, so none of its cells are split.
 */
#include "schema/tables/tavern_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<ExploreRefreshData> prepareExploreRefresh;

}  // namespace game
