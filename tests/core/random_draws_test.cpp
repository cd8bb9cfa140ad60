/*
 * Checks seeded and unseeded draws, drawing without repeats, drawing by weight, and the pools that
 * lend out collections. Seeded draws are compared as whole chains, while weighted draws are judged
 * by their total over many rounds.
 */
#include "core/random_draws.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "core/collection_pool.h"
#include "engine/base/log.h"

namespace game {

TEST(Draws, OneSeedGivesOneChain) {
    const auto chain = [] {
        std::vector<int> drawn;
        // The seed is passed twice, as the input and as the place for the next seed, so each draw
        // starts where the one before left off.
        for (int i = 0, seed = 7; i < 5; ++i) drawn.push_back(GameUtils::Random(0, 1000, seed, seed));
        return drawn;
    };
    const std::vector<int> first = chain();
    // An unseeded draw in between must not disturb a seeded chain.
    GameUtils::Random(0, 10);
    EXPECT_EQ(chain(), first);
    EXPECT_NE(first[0], first[1]);
    EXPECT_EQ(GameUtils::Random(5, 5), 5);
}

TEST(Draws, DistinctAndWeighted) {
    // Twenty numbers are asked for, but only ten distinct ones exist, so each of 0 to 9 comes
    // once.
    std::vector<int> numbers = GameUtils::RandomNumber(10, 20);
    std::sort(numbers.begin(), numbers.end());
    EXPECT_EQ(numbers, (std::vector{0, 1, 2, 3, 4, 5, 6, 7, 8, 9}));

    int picked = 0;
    // Weights 1 and 3 should give 1 in three of four draws, 3000 of 4000, with a spread of about
    // 27. A single pick of the entry with weight 0 would add 100000 and break the bound.
    for (int i = 0; i < 4000; ++i) picked += GameUtils::WeightRandom<int>({{0, 1}, {1, 3}, {100000, 0}});
    EXPECT_NEAR(picked, 3000, 150);
    const engine::LogCapture log;
    EXPECT_EQ(GameUtils::WeightRandom<std::string>({{"a", 0}}), "");
    EXPECT_EQ(log.count("random false???"), 1);
}

TEST(Pools, ACollectionComesBackEmptyWithItsMemory) {
    const int* memory = nullptr;
    {
        const ListPool<int> list;
        list->assign(100, 1);
        memory = list->data();
        // While the first list is still lent out, a second request must get another one.
        EXPECT_NE(ListPool<int>()->data(), memory);
    }
    // Two lists went back to the pool and the order of lending is left open, so both are taken and
    // either may hold the old memory.
    const ListPool<int> again, other;
    EXPECT_TRUE(again->empty() && other->empty());
    EXPECT_TRUE(again->data() == memory || other->data() == memory);
}

}  // namespace game
