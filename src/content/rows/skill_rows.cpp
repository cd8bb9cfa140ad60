/*
 * Splits the label, effect and cost cells of skills and abilities, and gathers the parameter
 * columns of rank and buff rows into protectSet.
 */
#include "schema/tables/skill_rows.wire.h"

#include "content/prepare.h"
#include "schema/row_values.h"

namespace game {

static const Prepare<SkillData> prepareSkill([](auto& row) { row.buffLabelList = ints(take(row.buffLabel)); });
static const Prepare<SkillRankData> prepareSkillRank([](auto& row) {
    row.protectNeedItems = pairs(take(row.needItem));
    row.dicNeedCondition = keyedPairs(take(row.needCondition));
    // ParamColumns gets the whole row, after the two cells above have been emptied. A step that
    // empties a cell it needs would have to come after it.
    row.protectSet = ParamColumns(row);
});
static const Prepare<SkillActionData> prepareSkillAction([](auto& row) {
    row.ReleaseEffectIDs = ints(take(row.releaseEffectID));
});
static const Prepare<AbilityData> prepareAbility([](auto& row) {
    row.ReleaseEffectIDs = ints(take(row.releaseEffectID));
    row.buffLabelList = ints(take(row.buffLabel));
});
static const Prepare<AbilityRankData> prepareAbilityRank([](auto& row) { row.protectSet = ParamColumns(row); });
static const Prepare<AbilityRankExData> prepareAbilityRankEx([](auto& row) { row.protectSet = ParamColumns(row); });
static const Prepare<BuffData> prepareBuff([](auto& row) { row.protectSet = ParamColumns(row); });

}  // namespace game
