// What the stand-in tables promise each other.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "sample/server/design_rows.h"
#include "schema/row_values.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "schema/tables/lineup_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace sample {
namespace {

// All that a row gives in a fight: its own numbers, and those of the buffs and stats that it names.
using Worth = std::vector<std::int64_t>;

void addStats(Worth& all, int property) {
    if (const auto* stats = row<game::PropertyData>(property))
        all.insert(all.end(), stats->pList.begin(), stats->pList.end());
}

template <class Row> void addParams(Worth& all, const Row& from) {
    constexpr int buff = 4, secondBuff = 5, stats = 8;
    for (const game::IntPair& one : game::ParamColumns(from)) {
        const auto* given = one.first == buff || one.first == secondBuff ? row<game::BuffData>(one.second) : nullptr;
        if (given)
            addParams(all, *given);
        else if (one.first == stats)
            addStats(all, one.second);
        else
            all.insert(all.end(), {one.first, one.second});
    }
}

Worth worthOf(const game::SkillRankData& card) {
    Worth all{card.costMp};
    addParams(all, card);
    return all;
}
Worth worthOf(const game::AbilityRankData& ability) {
    Worth all;
    addParams(all, ability);
    return all;
}
Worth worthOf(const game::LineupPropertyData& lineup) {
    Worth all;
    for (const std::string* buffs : {&lineup.buffID, &lineup.buffFir, &lineup.buffSec, &lineup.buffThr})
        for (const int buff : numbers(*buffs))
            if (const auto* given = row<game::BuffData>(buff)) addParams(all, *given);
    return all;
}

template <class Level, class Raised> void expectThatEachLevelCounts() {
    for (const Raised& raised : rows<Raised>())
        for (int level = 2; level <= raised.maxLevel; ++level) {
            const auto *before = row<Level>(raised.id * 100 + level - 1), *now = row<Level>(raised.id * 100 + level);
            ASSERT_TRUE(before && now) << Raised::wireType.id << ' ' << raised.id;
            EXPECT_NE(worthOf(*before), worthOf(*now)) << Raised::wireType.id << ' ' << raised.id << " at " << level;
        }
}

TEST(SampleTables, WhatIsRaisedGetsBetter) {
    expectThatEachLevelCounts<game::SkillRankData, game::SkillData>();
    expectThatEachLevelCounts<game::AbilityRankData, game::AbilityData>();
    expectThatEachLevelCounts<game::LineupPropertyData, game::LineupData>();
}

// A hero holds each ability once. A group that granted one of his own would set its level, and take it away again.
TEST(SampleTables, ACardGroupGrantsWhatItsHeroDoesNotHave) {
    for (const game::PartnerCardData& group : rows<game::PartnerCardData>()) {
        const auto* hero = row<game::PartnerData>(group.id / 100);
        ASSERT_TRUE(hero) << group.id;
        std::vector<int> own = numbers(hero->abilitys);
        own.insert(own.end(), {hero->upAbility, hero->up2Ability});
        EXPECT_EQ(std::ranges::count(own, group.threeStarAbility), 0) << group.id;
    }
}

template <class Row, class... Costs> void collect(std::set<int>& needed, Costs Row::*... costs) {
    for (const Row& one : rows<Row>())
        for (const std::string& cost : {one.*costs...})
            for (const auto& [item, count] : amounts(cost)) needed.insert(item);
}

// The rarer a material, the further up it is needed: a row that is changed there easily leaves the best without a use.
TEST(SampleTables, EveryMaterialRaisesSomething) {
    std::set<int> needed;
    collect(needed, &game::SkillRankData::needItem);
    collect(needed, &game::PartnerData::upCost, &game::PartnerData::up2Cost, &game::PartnerData::up3Cost);
    collect(needed, &game::PartnerAwakeData::cost);
    collect(needed, &game::PartnerFateRankData::needItem);
    collect(needed, &game::LineupPropertyData::needItem);
    collect(needed, &game::KingdomTechRankData::cost);
    collect(needed, &game::EquipData::needItem, &game::EquipData::upNeedItem);
    for (int material = 3001; material <= 3035; ++material) EXPECT_TRUE(needed.contains(material)) << material;
}

}  // namespace
}  // namespace sample
