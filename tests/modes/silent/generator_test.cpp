#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "modes/silent/generator/silent_map_generater.h"

namespace Silent {
namespace {

SilentMap wishFor(int fights, int events) {
    return {.girdCount = {{MapGridType::Birth, 1}, {MapGridType::Combat, fights}, {MapGridType::GameEvent, events}},
            .combatConfig = {{CombatType::primaryMob, {0, 0, 100, 3}},
                             {CombatType::seniorMob, {1, 1, 200, 1}},
                             {CombatType::boss, {2, 2, 300, 1}}},
            .eventConfig = {{RoguleEventType::bonfire, {1, 2, 10, 1}},
                            {RoguleEventType::box, {1, 1}},
                            {RoguleEventType::npc, {0, 3, 20, 2}}}};
}

char letterOf(const SilentMapGrid& cell) {
    if (cell.gridType == MapGridType::Combat) return "MEB"[cell.subType];
    if (cell.gridType == MapGridType::GameEvent) return "fbn"[cell.subType];
    return cell.gridType == MapGridType::Birth ? 'S' : '.';
}

TEST(SilentGenerator, EveryFloorIsConnectedCentredAndHarderFartherOut) {
    for (std::uint32_t seed = 0; seed < 300; ++seed) {
        SCOPED_TRACE(seed);
        SilentMapGroup floor = GenerateMap(wishFor(6, 5), SeededRandomNum(seed));
        const auto start = std::ranges::find(floor.grids, MapGridType::Birth, &SilentMapGrid::gridType);
        ASSERT_NE(start, floor.grids.end());
        const std::vector<MapGridPathNode> way = FindPath(floor, *start);
        ASSERT_EQ(way.size(), 12u);

        std::string fights, events;
        for (const MapGridPathNode& node : way)
            (node.grid->gridType == MapGridType::GameEvent ? events : fights) += letterOf(*node.grid);
        EXPECT_EQ(fights, "SMEMMBB");
        EXPECT_EQ(letterOf(*way.back().grid), 'B');
        std::ranges::sort(events);
        EXPECT_THAT(events, testing::AnyOf("bffnn", "bfnnn"));

        int left = SilentMap::weight, right = 0;
        for (SilentMapGrid& cell : floor.grids) {
            left = std::min(left, cell.gridPos.x);
            right = std::max(right, cell.gridPos.x);
            EXPECT_LE(FindPath(floor, cell).back().dis, way.back().dis);
            for (int dir = 0; dir < dirCount; ++dir) {
                const SilentMapGrid* beside = floor.GetGrid(cell.gridPos.Neighbour(dir));
                EXPECT_EQ(cell.HasDir(dir), beside && beside->HasDir((dir + 2) % dirCount));
            }
        }
        EXPECT_LE(std::abs(left - (SilentMap::weight - 1 - right)), 1);
    }
}

// Up, right, down, down; then all that touch are linked, and the first of the farthest cells is the start.
TEST(SilentGenerator, EqualDrawsKeepTheOrderOfTheDirections) {
    SilentMap wish = wishFor(2, 2);
    wish.combatConfig[CombatType::boss] = {1, 1, 300, 1};
    std::string cells;
    for (const SilentMapGrid& cell : GenerateMap(wish, [](int min, int) { return min; }).grids)
        cells += cell.gridPos.ToString() + letterOf(cell) + std::to_string(cell.linkState) + ", ";
    EXPECT_EQ(cells, "3 2f3, 3 3S6, 4 3b12, 4 2E13, 4 1B1, ");
}

TEST(SilentGenerator, OddWishesEnd) {
    const RandomNumHandle random = SeededRandomNum(7);
    EXPECT_EQ(GenerateMap(wishFor(20, 20), random).grids.size(), 28u);
    EXPECT_TRUE(GenerateMap({}, random).grids.empty());
    EXPECT_EQ(GenerateMap({.girdCount = {{MapGridType::Birth, 1}, {MapGridType::GameEvent, 3}}}, random).grids.size(),
              4u);
}

}  // namespace
}  // namespace Silent
