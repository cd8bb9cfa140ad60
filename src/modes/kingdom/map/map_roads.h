// The roads between the map's positions. A road leads from the position whose row lists it, and perhaps not back.
#pragma once
#include <vector>

namespace game::MapRoads {

std::vector<int> Neighbours(int pos);
bool HasRoad(int start, int target);
bool IsNearbyPos(int start, int target);  // also the position itself
// By the fewest roads, with both ends. Empty: there is no way, or the target is the start.
std::vector<int> FindPath(int start, int target);

}  // namespace game::MapRoads
