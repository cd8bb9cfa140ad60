// What the stand-in tables promise each other.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "sample/server/design_rows.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "schema/tables/lineup_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace sample {
namespace {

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
