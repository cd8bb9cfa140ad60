// What the stand-in tables promise each other.
#include <gtest/gtest.h>

#include <algorithm>

#include "sample/server/design_rows.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"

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

}  // namespace
}  // namespace sample
