// Turns a floor's cells, of which the table only knows the neighbours, into a picture: columns from left to right, and
// the pieces of the roads between them. y points up.
#pragma once
#include <map>
#include <vector>

#include "engine/base/math.h"
#include "schema/tables/goddess_rows.wire.h"

namespace game {

// Corners and junctions by the sides that they join.
enum class GoddessMapLineType {
    LineVer = 1,
    LineHor = 2,
    LineX = 3,
    LineCor1 = 4,    // up, right
    LineCor2 = 5,    // left, up
    LineCor3 = 6,    // left, down
    LineCor4 = 7,    // down, right
    LineCorT1 = 8,   // left, right, down
    LineCorT2 = 9,   // left, up, down
    LineCorT3 = 10,  // left, right, up
};

struct GoddessMapLineInfo {
    GoddessMapLineType type;
    engine::Vec2 Pos;
    bool operator==(const GoddessMapLineInfo&) const = default;
};

using GoddessCells = std::vector<const GoddessMapData*>;
GoddessCells CellsOfFloor(int floor);  // in the table's order

struct GoddessMapLayout {
    GoddessMapLayout() = default;
    // A cell's column is the depth at which a depth-first walk from the first one reaches it. What that walk doesn't
    // reach has no place.
    explicit GoddessMapLayout(const GoddessCells& cells);

    engine::Vec2 size{0};
    std::map<int, engine::Vec2> dicGridPos;  // the cells' middles
    std::vector<GoddessMapLineInfo> lines;
    engine::Vec2 GetGridPos(int cell) const;  // 0, 0 without a place
};

}  // namespace game
