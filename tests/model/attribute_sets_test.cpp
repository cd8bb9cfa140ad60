#include "model/hero/attribute_sets.h"

#include <gtest/gtest.h>

#include <limits>

#include "battle/engine/core/effect_ids.h"
#include "model/hero/stat_kinds.h"

namespace game {
namespace {

using Entries = std::vector<std::pair<int, int>>;
AttributeProtectSet make(const Entries& entries) {
    AttributeProtectSet set;
    for (const auto& [id, value] : entries) {
        set.SetAttributeValue(id, 1);  // so that a value of 0 has a place too
        set.SetAttributeValue(id, value);
    }
    return set;
}
Entries entries(AttributeView set) {
    Entries all;
    for (const auto& [id, value] : set) all.emplace_back(id, value);
    return all;
}

TEST(AttributeSets, KeepPlacesAndDropNewZeros) {
    AttributeProtectSet set;
    EXPECT_TRUE(set.SetAttributeValue(5, 0));
    EXPECT_EQ(set.Count(), 0);
    for (const int id : {3, 1, 2}) set.SetAttributeValue(id, id);
    EXPECT_FALSE(set.SetAttributeValue(3, 3));
    EXPECT_TRUE(set.SetAttributeValue(3, 0));
    EXPECT_EQ(entries(set), (Entries{{3, 0}, {1, 1}, {2, 2}}));
    const AttributeProtectSet copy = set;
    EXPECT_EQ(entries(copy), (Entries{{1, 1}, {2, 2}}));
    EXPECT_EQ(AttributeView().GetAttributeValue(PropertyType::MaxHp), 0);
}

TEST(AttributeSets, CalculateInWholeNumbers) {
    constexpr int most = std::numeric_limits<int>::max(), least = std::numeric_limits<int>::min();
    const auto after = [](const Entries& start, auto change) {
        AttributeProtectSet set = make(start);
        change(set);
        return entries(set);
    };
    const AttributeProtectSet other = make({{3, 5}, {4, -5}});
    const struct {
        const char* what;
        Entries got, expected;
    } cases[] = {
        {"sum", after({{3, 1}}, [&](auto& set) { set.AddAttributeProtectSet(other); }), {{3, 6}, {4, -5}}},
        {"difference", after({{3, 1}}, [&](auto& set) { set.SubAttributeProtectSet(other); }), {{3, -4}, {4, 5}}},
        {"smaller", after({}, [&](auto& set) { set.MinAttributeProtectSet(other); }), {{4, -5}}},
        {"larger", after({}, [&](auto& set) { set.MaxAttributeProtectSet(other); }), {{3, 5}}},
        {"sum that wraps", after({{1, most}}, [](auto& set) { set.AddAttributeValue(1, 1); }), {{1, least}}},
        {"product", after({{1, 7}, {2, 0}}, [](auto& set) { set.Multiply(0); }), {{1, 0}, {2, 0}}},
        {"quotient", after({{1, -7}}, [](auto& set) { set.Divide(2); }), {{1, -3}}},
        {"by zero", after({{1, -7}}, [](auto& set) { set.Divide(0); }), {{1, 0}}},
        {"least by -1", after({{1, least}}, [](auto& set) { set.Divide(-1); }), {{1, least}}},
        {"part", after({{1, 1234}, {2, -7}}, [](auto& set) { set.Multiply2(3, 2); }), {{1, 1851}, {2, -10}}},
        {"wide part", after({{1, 2'000'000'000}}, [](auto& set) { set.Multiply2(3, 2); }), {{1, -1'294'967'296}}},
        {"raised",
         after({{1, 1234}, {2, 5}},
               [](auto& set) {
                   set.AddAttributeRate(make({{1, 2500}}), 10000);
               }),
         {{1, 1542}, {2, 5}}},
        {"rated",
         after({{1, 1234}, {2, 8}},
               [](auto& set) {
                   set.AddAttributeRate2(make({{1, 2500}, {2, 5000}}), 10000, {2});
               }),
         {{1, 308}, {2, 8}}},
    };
    for (const auto& one : cases) EXPECT_EQ(one.got, one.expected) << one.what;
}

TEST(StatKinds, AreKnownByName) {
    EXPECT_EQ(ToString(PropertyType::ShuShiDefenseRate), "ShuShiDefenseRate");
    EXPECT_EQ(ToString(PropertyType(16)), "16");
    EXPECT_EQ(ParsePropertyType("maxhprate"), PropertyType::MaxHpRate);
    EXPECT_EQ(FindPropertyType("maxhprate"), -1);
    EXPECT_EQ(FindParamType("awakeParam"), 16);
    EXPECT_EQ(BuffType(FindBuffType("AntiQunMang")), BuffType::AntiQunMang);
}

}  // namespace
}  // namespace game
