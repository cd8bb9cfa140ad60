#include <gtest/gtest.h>

#include "battle/engine/core/arena.h"
#include "battle/engine/core/num.h"
#include "battle/engine/core/rng.h"
#include "battle/engine/core/sort.h"

namespace Korvane {
namespace {

TEST(Num, RatesUse64BitsAndTruncateTowardZero) {
    EXPECT_EQ(points(300000, 20000), 600000);  // 6 billion on the way
    EXPECT_EQ(percent(2147483647, 50), 1073741823);
    EXPECT_EQ(percent(-199, 1), -1);
    EXPECT_EQ(points(2147483647, 20000), -2);  // cut to the low 32 bits
    EXPECT_EQ(ratio(7, 0), 0);
    EXPECT_EQ(wrapAdd(2147483647, 1), INT32_MIN);
}

TEST(Draw, GivesTheAgreedValues) {
    struct {
        int64_t issued;
        int32_t draws[6];
        uint32_t after;
    } cases[] = {
        {0, {9243, 780, 6636, 154, 3293, 7298}, 523159174},
        {1, {729, 991, 3851, 9294, 4459, 313}, 1587069247},
        {2147483647, {9780, 5072, 7783, 553, 5096, 2285}, 1606732749},
        {-1, {9780, 5072, 7783, 553, 5096, 2285}, 1606732749},  // modulo 2^31
    };
    for (auto& c : cases) {
        uint32_t seed = battleSeed(c.issued);
        for (int32_t expected : c.draws) EXPECT_EQ(draw(seed, 0, 10000), expected) << "seed " << c.issued;
        EXPECT_EQ(seed, c.after);
    }
}

TEST(Draw, StaysInRangeAndAlwaysMovesOn) {
    uint32_t seed = 5, before = seed;
    EXPECT_EQ(draw(seed, 3, 3), 3);
    EXPECT_NE(seed, before);
    EXPECT_EQ(draw(seed, 9, 2), 9);
    for (int i = 0; i < 1000; ++i) {
        int32_t v = draw(seed, INT32_MIN, INT32_MAX);
        EXPECT_LT(v, INT32_MAX);
        v = draw(seed, -3, 4);
        EXPECT_TRUE(v >= -3 && v < 4);
    }
}

struct Item {
    int32_t key, id;
};

std::vector<int32_t> sortedIds(int32_t n, int32_t keys) {
    std::vector<Item> items;
    for (int32_t i = 0; i < n; ++i) items.push_back({i * 7 % keys, i});
    listSort(items, [](const Item& a, const Item& b) { return order(a.key, b.key); });
    std::vector<int32_t> ids;
    for (Item& i : items) ids.push_back(i.id);
    return ids;
}

// Worked out by hand-written steps of the rule in another language.
TEST(ListSort, LeavesTiesWhereTheRulePutsThem) {
    using V = std::vector<int32_t>;
    EXPECT_EQ(sortedIds(16, 3), (V{0, 3, 6, 9, 12, 15, 1, 4, 7, 10, 13, 2, 5, 8, 11, 14}));
    EXPECT_EQ(sortedIds(20, 3), (V{0, 15, 12, 18, 6, 9, 3, 4, 7, 10, 13, 1, 16, 19, 8, 11, 2, 14, 17, 5}));
    EXPECT_EQ(sortedIds(40, 5), (V{0,  20, 15, 30, 10, 25, 35, 5,  23, 8, 33, 28, 13, 3,  38, 18, 6,  21, 1, 36,
                                   16, 26, 11, 31, 34, 29, 19, 14, 9,  4, 24, 39, 27, 22, 17, 12, 32, 7,  2, 37}));

    Item items[20];
    for (int32_t i = 0; i < 20; ++i) items[i] = {i * 7 % 3, i};
    auto byKey = [](const Item& a, const Item& b) { return order(a.key, b.key); };
    ListSort(items, byKey).sort(0, 19, 0);  // no levels left: heap sort
    V ids;
    for (Item& i : items) ids.push_back(i.id);
    EXPECT_EQ(ids, (V{12, 6, 0, 18, 3, 15, 9, 13, 10, 19, 4, 1, 16, 7, 14, 11, 5, 2, 17, 8}));
}

TEST(ListSort, SurvivesAnInconsistentComparison) {
    uint32_t seed = 1;
    for (int32_t n = 0; n < 200; ++n) {
        std::vector<int32_t> items;
        for (int32_t i = 0; i < n; ++i) items.push_back(i);
        listSort(items, [&](int32_t, int32_t) { return draw(seed, -1, 2); });
        std::sort(items.begin(), items.end());
        for (int32_t i = 0; i < n; ++i) ASSERT_EQ(items[i], i);
    }
}

TEST(Arena, GivesBackWhatAScopeTook) {
    Arena arena;
    int32_t* first = arena.make<int32_t>(7);
    void* inside = nullptr;
    {
        ArenaScope scope(arena);
        inside = arena.take(8, 8);
        for (int i = 0; i < 100; ++i) arena.take(5000, 8);
        arena.take(1 << 20, 64);  // larger than a chunk
        EXPECT_GT(arena.chunks(), 5u);
    }
    EXPECT_EQ(arena.chunks(), 1u);
    EXPECT_EQ(arena.take(8, 8), inside);
    EXPECT_EQ(*first, 7);
}

TEST(Arena, KeepsChunksForTheNextBattleOfTheThread) {
    void* before = nullptr;
    {
        Arena arena;
        before = arena.take(100, 8);
    }
    Arena next;
    EXPECT_EQ(next.take(100, 8), before);
}

TEST(List, GrowsAndKeepsItsOrder) {
    Arena arena;
    List<int32_t> a(arena), b(arena);
    for (int32_t i = 0; i < 100; ++i) {  // they take turns, so neither can grow where it lies
        a.add(i);
        b.add(-i);
    }
    for (int32_t i = 0; i < 100; ++i) ASSERT_TRUE(a[i] == i && b[i] == -i);
    a.removeIf([](int32_t v) { return v >= 5; });
    a.insert(2, 9);
    a.insert(6, 8);
    EXPECT_TRUE(a.remove(0));
    EXPECT_FALSE(a.remove(0));
    a.add(a[0]);
    EXPECT_EQ(std::vector<int32_t>(a.begin(), a.end()), (std::vector<int32_t>{1, 9, 2, 3, 4, 8, 1}));

    List<int32_t> copied = a.copy(arena);
    copied[0] = 5;
    EXPECT_EQ(a[0], 1);
}

}  // namespace
}  // namespace Korvane
