#include "schema/tables/skill_rows.wire.h"

#include "content/prepare.h"

namespace game {

// The parameter columns that a row has, by the numbers of ParamType; 0 is left out.
template <class Row> static std::vector<IntPair> params(const Row& row) {
    std::vector<IntPair> all;
    const auto add = [&all](int type, int value) {
        if (value) all.push_back({type, value});
    };
    add(0, row.probabilityParam);
    add(1, row.intParam);
    add(2, row.rateParam);
    add(3, row.countParam);
    add(4, row.buffParam);
    if constexpr (requires { row.buffParamEx; }) add(5, row.buffParamEx);
    if constexpr (requires { row.roundParam; }) add(6, row.roundParam);
    if constexpr (requires { row.overlyingParam; }) add(7, row.overlyingParam);
    add(8, row.propertyParam);
    add(9, row.rangeParam);
    if constexpr (requires { row.targetParam; }) add(10, row.targetParam);
    if constexpr (requires { row.removeParam; }) add(11, row.removeParam);
    if constexpr (requires { row.awakeParam; }) add(16, row.awakeParam);
    return all;
}

static const Prepare<SkillData> prepareSkill([](auto& row) { row.buffLabelList = ints(take(row.buffLabel)); });
static const Prepare<SkillRankData> prepareSkillRank([](auto& row) {
    row.protectNeedItems = pairs(take(row.needItem));
    row.dicNeedCondition = keyedPairs(take(row.needCondition));
    row.protectSet = params(row);
});
static const Prepare<SkillActionData> prepareSkillAction([](auto& row) {
    row.ReleaseEffectIDs = ints(take(row.releaseEffectID));
});
static const Prepare<AbilityData> prepareAbility([](auto& row) {
    row.ReleaseEffectIDs = ints(take(row.releaseEffectID));
    row.buffLabelList = ints(take(row.buffLabel));
});
static const Prepare<AbilityRankData> prepareAbilityRank([](auto& row) { row.protectSet = params(row); });
static const Prepare<AbilityRankExData> prepareAbilityRankEx([](auto& row) { row.protectSet = params(row); });
static const Prepare<BuffData> prepareBuff([](auto& row) { row.protectSet = params(row); });

}  // namespace game
