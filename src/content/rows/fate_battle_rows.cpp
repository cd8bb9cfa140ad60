/*
 * FateBattleParamData registers with no step, so its cells stay as loaded.
 */
#include "schema/tables/fate_battle_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<FateBattleParamData> prepareFateBattleParam;

}  // namespace game
