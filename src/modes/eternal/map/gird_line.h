// A piece of road on one cell of the map.
#pragma once
#include <string>

#include "modes/eternal/map/gird_info.h"

namespace game {

enum class DirNode { Up = 0, Down = 1, Left = 2, Right = 3 };
enum class MapLineType { P1, P2, P3, P4, P5 };  // straight, corner, T-junction, crossing, end

struct IGirdLine {
    GirdNode Node;
    MapLineType MapType = MapLineType::P1;
    std::vector<DirNode> ListDirs{};  // in which the road leaves the cell

    void Join(const std::vector<DirNode>& dirs);  // and takes the shape that they make together
    std::string SpriteName() const;
    int GetRotation() const;  // degrees
};

}  // namespace game
