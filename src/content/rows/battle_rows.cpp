/*
 * Turns the text cells of fights, models and mobs into lists, and packs a mob's rank into flag
 * bits.
 */
#include "schema/tables/battle_rows.wire.h"

#include "content/prepare.h"

namespace game {

static const Prepare<CombatData> prepareCombat([](auto& row) { row.ProtectMobs = pairs(take(row.mob)); });
static const Prepare<CombatParamData> prepareCombatParam;
static const Prepare<ModelData> prepareModel([](auto& row) {
    row.protectRaceList = ints(take(row.race));
    row.protectEffectsList = ints(take(row.effects));
});

static const Prepare<MobData> prepareMob([](auto& row) {
    // Boss 2 gives 128, boss 1 gives 1, and a summon adds 2: boss 1 with summon 1 makes 3.
    row.protectSoldierFlag = (row.boss == 2 ? 128 : row.boss == 1 ? 1 : 0) | (row.summon >= 1 ? 2 : 0);
});

}  // namespace game
