/*
 * Splits a map row's roads into the number list Relatives.
 */
#include "schema/tables/goddess_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<GoddessMapData> prepareGoddessMap([](auto& row) { row.Relatives = ints(take(row.roads)); });

}  // namespace game
