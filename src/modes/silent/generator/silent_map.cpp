/*
 * Finds cells of a floor by position and walks the links between them, which is how the generator
 * measures its ways.
 */
#include "modes/silent/generator/silent_map.h"

#include <algorithm>
#include <sstream>

namespace Silent {

XyNode XyNode::OfText(const std::string& text) {
    XyNode read;
    // Both numbers must be read: "3 x" gives 0, 0 and not 3, 0.
    return std::istringstream(text) >> read.x >> read.y ? read : XyNode{};
}

SilentMapGrid* SilentMapGroup::GetGrid(XyNode at) {
    const auto found = std::ranges::find(grids, at, &SilentMapGrid::gridPos);
    return found == grids.end() ? nullptr : &*found;
}

int SilentMap::GetGridNum() const {
    int sum = 0;
    for (const auto& [kind, count] : girdCount) sum += count;
    return sum;
}

std::vector<MapGridPathNode> FindPath(SilentMapGroup& group, SilentMapGrid& start) {
    std::vector<MapGridPathNode> visited{{&start, 0}};
    for (std::size_t next = 0; next < visited.size(); ++next) {
        // A copy, because push_back below may move the vector's storage while this node is still
        // in use.
        const MapGridPathNode from = visited[next];
        for (int dir = 0; dir < dirCount; ++dir) {
            SilentMapGrid* to = from.grid->HasDir(dir) ? group.GetGrid(from.grid->gridPos.Neighbour(dir)) : nullptr;
            if (to && std::ranges::count(visited, to, &MapGridPathNode::grid) == 0)
                visited.push_back({to, from.dis + 1});
        }
    }
    return visited;
}

}  // namespace Silent
