#include "modes/kingdom/map/map_roads.h"

#include <algorithm>
#include <map>

#include "model/rows.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace game::MapRoads {

std::vector<int> Neighbours(int pos) {
    std::vector<int> all;
    if (const auto* point = row<KingdomMapPosData>(pos))
        for (const IntPair& road : point->roadList) all.push_back(road.first);
    return all;
}

bool HasRoad(int start, int target) { return std::ranges::count(Neighbours(start), target) > 0; }
bool IsNearbyPos(int start, int target) { return start == target || HasRoad(start, target); }

std::vector<int> FindPath(int start, int target) {
    std::vector<int> open{start};
    std::map<int, int> cameFrom{{start, start}};
    for (std::size_t i = 0; i < open.size(); ++i)
        for (const int next : Neighbours(open[i])) {
            if (!cameFrom.emplace(next, open[i]).second) continue;
            open.push_back(next);
            if (next != target) continue;
            std::vector<int> path{target};
            while (path.back() != start) path.push_back(cameFrom[path.back()]);
            std::ranges::reverse(path);
            return path;
        }
    return {};
}

}  // namespace game::MapRoads
