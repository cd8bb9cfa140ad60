#include <gtest/gtest.h>

#include "tests/battle/engine/board.h"

namespace Korvane {
namespace {

using enum PropertyType;
using GivenStats = std::initializer_list<std::pair<PropertyType, int32_t>>;

struct Case {
    const char* what;
    GivenStats attacker, target;
    int32_t rate;
    PropertyAtkType type;
    int32_t hp;
    int32_t flags;
};

constexpr auto physical = PropertyAtkType::Physical, magic = PropertyAtkType::Magic;
constexpr int32_t dodge = 1, crit = 2, magicFlag = 16;

TEST(Formula, WorkedNumbers) {
    const Case cases[] = {
        {"above the defence", {{PhysicalAttack, 1000}}, {{PhysicalDefense, 500}}, 100, physical, 734, 0},
        {"rate", {{PhysicalAttack, 1000}}, {{PhysicalDefense, 500}}, 150, physical, 1101, 0},
        {"equal", {{PhysicalAttack, 1000}}, {{PhysicalDefense, 1000}}, 100, physical, 700, 0},
        {"half the defence", {{PhysicalAttack, 1000}}, {{PhysicalDefense, 2000}}, 100, physical, 366, 0},
        {"just below half", {{PhysicalAttack, 1000}}, {{PhysicalDefense, 2001}}, 100, physical, 366, 0},
        {"far below", {{PhysicalAttack, 1000}}, {{PhysicalDefense, 3000}}, 100, physical, 175, 0},
        {"hopeless", {{PhysicalAttack, 50}}, {{PhysicalDefense, 10000}}, 100, physical, 1, 0},
        {"no defence", {{PhysicalAttack, 1000}}, {}, 100, physical, 900, 0},
        {"large numbers", {{PhysicalAttack, 1000000000}}, {}, 200, physical, 1800000000, 0},
        {"crit",
         {{PhysicalAttack, 1000}, {Critical, 10000}, {CriticalDamage, 5000}},
         {{PhysicalDefense, 500}},
         100,
         physical,
         1101,
         crit},
        {"crit against more resistance than damage",
         {{PhysicalAttack, 1000}, {Critical, 10000}},
         {{PhysicalDefense, 500}, {CriticalDamageSub, 9000}},
         100,
         physical,
         734,
         crit},
        {"weakness is limited",
         {{PhysicalAttack, 1000}},
         {{PhysicalDefense, 500}, {PhysicalDamageSub, -3000}},
         100,
         physical,
         880,
         0},
        {"dodged", {{PhysicalAttack, 1000}}, {{Dodge, 12000}}, 100, physical, 0, dodge},
        {"hit as good as the dodge", {{PhysicalAttack, 1000}, {Hit, 10000}}, {{Dodge, 12000}}, 100, physical, 900, 0},
        {"magic has its own defence and no crit",
         {{PhysicalAttack, 1000}, {Critical, 10000}, {ChunCuiDamage, 7}},
         {{PhysicalDefense, 9000}, {MagicDefense, 500}},
         100,
         magic,
         741,
         magicFlag},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        Board b({"a.B"});
        for (auto& [type, value] : c.attacker) b['a']->propertySet[type] = value;
        for (auto& [type, value] : c.target) b['B']->propertySet[type] = value;
        b.start();
        uint32_t seed = b.combat.randomSeed;
        KorDamage& wd = CalculationDamage(b['a'], b['B'], c.rate, c.type, false, nullptr, b.info());
        EXPECT_EQ(wd.hp, c.hp);
        EXPECT_EQ(wd.damageFlag, c.flags);
        // One draw for the dodge, whatever its chance, and one for the crit.
        for (int i = 0; i < (c.type == magic || c.flags == dodge ? 1 : 2); ++i) draw(seed, 0, 1);
        EXPECT_EQ(b.combat.randomSeed, seed);
    }
}

TEST(Formula, TheFloorAndFixedAmounts) {
    Board b({"a.B"});
    b['a']->protectPropertySet[PhysicalAttack] = 300;
    b['a']->propertySet[HitYiChangDamageMaxValue] = 50;
    b['B']->propertySet[PhysicalDefense] = 100000;
    b.start();
    KorBaseInfo& info = b.info();
    EXPECT_EQ(CalculationDamage(b['a'], b['B'], 100, physical, true, nullptr, info).hp, 300);
    EXPECT_EQ(CalculationDamageNoDef(b['a'], b['B'], 400, physical, true, nullptr, info).hp, 360);
    EXPECT_EQ(b['B']->bearDamage, 200);
    EXPECT_EQ(CalculationDamageValue(b['a'], b['B'], -5, physical, nullptr, info).hp, 1);
    EXPECT_EQ(b['B']->bearDamage, 201);
    EXPECT_EQ(CalculationYiChangDamage(b['a'], b['B'], 80, info).hp, 50);
    EXPECT_EQ(CalculationYiChangDamage(nullptr, b['B'], 80, info).hp, 80);
}

}  // namespace
}  // namespace Korvane
