/*
 * Splits event items into pairs and grid neighbours into numbers; the two parameter rows have no
 * step of their own.
 */
#include "schema/tables/silent_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<SilentParamData> prepareSilentParam;
static const Prepare<SilentEventData> prepareSilentEvent([](auto& row) { row.itemList = pairs(take(row.items)); });
static const Prepare<HeavenParamData> prepareHeavenParam;
static const Prepare<HeavenGridData> prepareHeavenGrid([](auto& row) { row.Relatives = ints(take(row.neighbor)); });

}  // namespace game
