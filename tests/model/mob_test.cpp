#include "model/hero/mob_info.h"
#include "tests/model/hero_world.h"

namespace game {
namespace {

using Monsters = HeroWorld;

TEST_F(Monsters, GrowWithTheRoundOfARun) {
    rows<ModelData>({{.id = 1}});
    rows<PropertyData>({stats(1, {{PropertyType::MaxHp, 100}}), stats(2, {{PropertyType::MaxHp, 7}})});
    rows<MobData>({{.id = 5, .modelID = 1, .propertyId = 1, .levelPropertyId = 2, .boss = 2, .summon = 1}});
    load();
    const auto elite = MobInfo::NewMobInfo(5);
    EXPECT_EQ(elite->MaxHp(), 100);
    EXPECT_EQ(MobInfo::NewMobInfo(5, 4)->MaxHp(), 128);
    EXPECT_EQ(std::tuple(elite->Scale(), elite->SoldierFlag(), elite->IsBoss()), std::tuple(1.f, 130, false));

    const engine::LogCapture log;
    EXPECT_FALSE(MobInfo::NewMobInfo(0));
    EXPECT_EQ(log.count("Can not find the MobData id = 0"), 1);
}

}  // namespace
}  // namespace game
