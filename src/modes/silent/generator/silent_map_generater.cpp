/*
 * Builds one floor in fixed stages: cells grow out from the middle of the board, extra links are
 * drawn, the whole is centred, and then start, fights and events are put on the cells. The stages
 * share group_. While it grows, its cells are looked up by position; once ChooseStart runs, path
 * nodes point into it, so no cell may be added after that. A draw added, dropped or moved changes
 * the floor that a seed gives.
 */
#include "modes/silent/generator/silent_map_generater.h"

#include <algorithm>
#include <array>
#include <limits>
#include <numeric>

#include "engine/base/random.h"

namespace Silent {
namespace {

constexpr int anyNumber = std::numeric_limits<int>::max();

template <class Key, class Value> Value valueOr0(const std::map<Key, Value>& values, Key key) {
    const auto found = values.find(key);
    return found == values.end() ? Value{} : found->second;
}

// One generation. The order of its draws is part of what a seed means.
class SilentMapGenerater {
public:
    SilentMapGenerater(const SilentMap& wish, const RandomNumHandle& randomNum) : wish_(wish), randomNum_(randomNum) {}

    SilentMapGroup Generate() {
        // Grow puts down its first cell unasked, so without this check a wish for no cells would
        // still give a floor of one.
        if (wish_.GetGridNum() < 1) return {};
        Grow();
        ReBuildRoad();
        ForceCenter();
        CreateMobs(ChooseStart());
        CreateEvents();
        return std::move(group_);
    }

private:
    // An empty range takes its draw too.
    int draw(int min, int max) { return std::clamp(randomNum_(min, max), min, std::max(min, max)); }
    bool wantsMore() const { return std::ssize(group_.grids) < wish_.GetGridNum(); }

    // The list must not be empty, which both callers check first. erase keeps the rest in order,
    // and CreateMobs needs that because its list runs from near to far.
    template <class T> T takeAny(std::vector<T>& from) {
        const auto chosen = from.begin() + draw(0, int(from.size()) - 1);
        const T taken = *chosen;
        from.erase(chosen);
        return taken;
    }

    // ---- cells and roads

    void AddMapGrid(XyNode at) {
        group_.grids.push_back({at});
        origins_.push_back(at);
    }

    // Both cells must exist already. Adding 2 turns a direction round: right is 1 and sets bit 3,
    // left, in the neighbour; left is 3 and gives (3 + 2) % 4 = 1.
    void link(XyNode from, int dir) {
        group_.GetGrid(from)->linkState |= 1 << dir;
        group_.GetGrid(from.Neighbour(dir))->linkState |= 1 << (dir + 2) % dirCount;
    }

    void Grow() {
        AddMapGrid({SilentMap::weight / 2, SilentMap::height / 2});
        while (!origins_.empty() && wantsMore()) {
            const XyNode origin = takeAny(origins_);
            DFS(origin, origin);
        }
    }

    // Within one step of the origin.
    void DFS(XyNode from, XyNode origin) {
        // Sorting on a drawn number shuffles the directions, and dir settles equal draws. Four
        // draws are taken even when no cell is wanted any more.
        std::array<std::pair<int, int>, dirCount> order;
        for (int dir = 0; dir < dirCount; ++dir) order[std::size_t(dir)] = {draw(0, anyNumber), dir};
        std::ranges::sort(order);
        for (const auto& [drawn, dir] : order) {
            const XyNode to = from.Neighbour(dir);
            const bool onBoard = to.x >= 0 && to.x < SilentMap::weight && to.y >= 0 && to.y < SilentMap::height;
            const bool near = std::abs(to.x - origin.x) <= 1 && std::abs(to.y - origin.y) <= 1;
            if (!wantsMore() || !onBoard || !near || group_.GetGrid(to)) continue;
            AddMapGrid(to);
            link(from, dir);
            DFS(to, origin);
        }
    }

    void ReBuildRoad() {
        // The draw runs from 0 to 100, so 25 of 101 numbers add a link. It comes before the look
        // for a neighbour, so directions without one use up a draw too.
        constexpr int highestLinkingDraw = 24;
        for (const SilentMapGrid& cell : group_.grids)
            for (int dir = 0; dir < dirCount; ++dir)
                if (!cell.HasDir(dir) && draw(0, 100) <= highestLinkingDraw &&
                    group_.GetGrid(cell.gridPos.Neighbour(dir)))
                    link(cell.gridPos, dir);
    }

    void ForceCenter() {
        XyNode low{SilentMap::weight, SilentMap::height}, high;
        for (const SilentMapGrid& cell : group_.grids) {
            low = {std::min(low.x, cell.gridPos.x), std::min(low.y, cell.gridPos.y)};
            high = {std::max(high.x, cell.gridPos.x), std::max(high.y, cell.gridPos.y)};
        }
        for (SilentMapGrid& cell : group_.grids) {
            // Moves by half the difference between the free columns on both sides: columns 3 to 5
            // leave 3 free on the left and 1 on the right, so the cells move by (3 - 1) / 2 = 1 to
            // columns 2 to 4.
            cell.gridPos.x -= (low.x - (SilentMap::weight - 1 - high.x)) / 2;
            cell.gridPos.y -= (low.y - (SilentMap::height - 1 - high.y)) / 2;
        }
    }

    // ---- what stands on them

    // Gives the way from there.
    std::vector<MapGridPathNode> ChooseStart() {
        std::vector<MapGridPathNode> longest;
        for (SilentMapGrid& cell : group_.grids)
            if (auto way = FindPath(group_, cell); longest.empty() || way.back().dis > longest.back().dis)
                longest = std::move(way);
        longest.front().grid->gridType = MapGridType::Birth;
        return longest;
    }

    void fill(SilentMapGrid& cell, MapGridType type, int subType, const SilentGridConfig& config) {
        cell.gridType = type;
        cell.subType = subType;
        // With configID 100 and configCount 5 this gives 100 to 104; with a count of 0 it gives
        // 100 and still takes a draw.
        cell.subConfig = config.configID + draw(0, config.configCount - 1);
    }

    void CreateMob(SilentMapGrid& cell, CombatType type) {
        fill(cell, MapGridType::Combat, int(type), valueOr0(wish_.combatConfig, type));
    }

    int drawCount(CombatType type) {
        const SilentGridConfig config = valueOr0(wish_.combatConfig, type);
        return draw(config.minCount, config.maxCount);
    }

    void CreateMobs(std::vector<MapGridPathNode> way) {
        using enum CombatType;
        const int fights = valueOr0(wish_.girdCount, MapGridType::Combat);
        const int elites = drawCount(seniorMob);
        const int bosses = drawCount(boss);
        const int plain = fights - elites - bosses;
        // The farthest cell gets a boss even if the drawn count is 0; this one is what the - 1
        // below stands for.
        CreateMob(*way.back().grid, boss);
        std::erase_if(way, [](const MapGridPathNode& node) { return node.grid->gridType != MapGridType::None; });
        while (!way.empty() && std::ssize(way) > fights - 1) takeAny(way);

        // From near to far. With 8 fights, 2 elites and 1 boss, plain is 5: the cells get 2 plain,
        // 2 elites and 3 plain, and the boss already placed is the eighth.
        const std::pair<CombatType, int> outward[] = {
            {primaryMob, plain / 2}, {seniorMob, elites}, {primaryMob, plain - plain / 2}, {boss, bosses - 1}};
        auto next = way.begin();
        for (const auto& [type, quota] : outward)
            for (int placed = 0; placed < quota && next != way.end(); ++placed) CreateMob(*(next++)->grid, type);
    }

    // In the order of the wish's kinds.
    std::vector<int> shareOutEvents() {
        std::vector<int> counts;
        for (const auto& [kind, config] : wish_.eventConfig) counts.push_back(config.minCount);
        const int spare = valueOr0(wish_.girdCount, MapGridType::GameEvent) - std::reduce(counts.begin(), counts.end());
        for (int shared = 0; shared < spare; ++shared) {
            std::vector<int*> eligible;
            for (std::size_t kind = 0; kind < counts.size(); ++kind)
                if (counts[kind] < wish_.eventConfig[kind].second.maxCount) eligible.push_back(&counts[kind]);
            const int chosen = draw(0, int(eligible.size()) - 1);
            if (!eligible.empty()) ++*eligible[std::size_t(chosen)];
        }
        return counts;
    }

    void CreateEvents() {
        std::vector<int> counts = shareOutEvents();
        for (SilentMapGrid& cell : group_.grids) {
            cell.randomSeed = draw(0, anyNumber);
            if (cell.gridType != MapGridType::None) continue;
            // Kinds are weighted by what they have left: with counts 2 and 1, lots 0 and 1 take
            // the first kind and 2 the second. With nothing left the lot is 0, passes every kind,
            // and the cell stays empty.
            int lot = draw(0, std::reduce(counts.begin(), counts.end()) - 1);
            std::size_t kind = 0;
            while (kind < counts.size() && lot >= counts[kind]) lot -= counts[kind++];
            if (kind == counts.size()) continue;
            --counts[kind];
            fill(cell, MapGridType::GameEvent, int(wish_.eventConfig[kind].first), wish_.eventConfig[kind].second);
        }
    }

    const SilentMap& wish_;
    const RandomNumHandle& randomNum_;
    SilentMapGroup group_;
    std::vector<XyNode> origins_;  // the cells that nothing has grown from yet
};

}  // namespace

RandomNumHandle SeededRandomNum(std::uint32_t seed) {
    engine::Random numbers;
    numbers.seed(seed);
    return [numbers](int min, int max) mutable {
        // Counted in 64 bits because 0 to the highest int is one choice more than int can hold. At
        // least 1, so an empty range does not divide by zero.
        const std::int64_t choices = std::max<std::int64_t>(std::int64_t(max) - min + 1, 1);
        return int(min + numbers.next() % choices);
    };
}

SilentMapGroup GenerateMap(const SilentMap& wish, const RandomNumHandle& randomNum) {
    return SilentMapGenerater(wish, randomNum).Generate();
}

}  // namespace Silent
