/*
 * Splits the counts and descriptions of line-ups and the buff cells of their properties into
 * number lists, with needed items as pairs. The four buff cells stay four separate lists.
 */
#include "schema/tables/lineup_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<LineupData> prepareLineup([](auto& row) {
    row.protectNeedCount = ints(take(row.needCount));
    row.protectUpDesLid = ints(take(row.upDesLid));
});
static const Prepare<LineupPropertyData> prepareLineupProperty([](auto& row) {
    row.protectBuffID = ints(take(row.buffID));
    row.protectBuffFir = ints(take(row.buffFir));
    row.protectBuffSec = ints(take(row.buffSec));
    row.protectBuffThr = ints(take(row.buffThr));
    row.protectNeedItem = pairs(take(row.needItem));
});

}  // namespace game
