/*
 * Splits one rate cell and one cost cell into number lists, which replace the text that take
 * removes from the row.
 */
#include "schema/tables/fungame_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<FunCompetitionData> prepareFunCompetition([](auto& row) {
    row.pubRateList = ints(take(row.pubRate));
});
static const Prepare<FunCompetitionParamData> prepareFunCompetitionParam([](auto& row) {
    row.pubBuyList = ints(take(row.pubBuyCost));
});

}  // namespace game
