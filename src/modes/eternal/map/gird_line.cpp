/*
 * Finds the picture and the turn of a road's piece from the directions in which it leaves its
 * cell. Join collects them and sets MapType, on which SpriteName and GetRotation rely.
 */
#include "modes/eternal/map/gird_line.h"

#include <algorithm>

namespace game {
namespace {

// Each is 1 shifted by the DirNode value, so these must match the order of that enum.
constexpr int toUp = 1, toDown = 2, toLeft = 4, toRight = 8;

int exitsOf(const std::vector<DirNode>& dirs) {
    int exits = 0;
    for (const DirNode dir : dirs) exits |= 1 << int(dir);
    return exits;
}

struct RoadTurn {
    MapLineType shape;
    int exits, degrees;
};
// What isn't listed lies as its picture does.
constexpr RoadTurn roadTurns[] = {
    {MapLineType::P1, toUp, 90},
    {MapLineType::P1, toDown, 90},
    {MapLineType::P1, toUp | toDown, 90},
    {MapLineType::P2, toRight | toUp, 90},
    {MapLineType::P2, toLeft | toUp, 180},
    {MapLineType::P2, toLeft | toDown, 270},
    {MapLineType::P3, toLeft | toRight | toUp, 90},
    {MapLineType::P3, toUp | toDown | toLeft, 180},
    {MapLineType::P3, toLeft | toRight | toDown, 270},
    {MapLineType::P5, toUp, 90},
    {MapLineType::P5, toRight, 180},
    {MapLineType::P5, toDown, 270},
};

}  // namespace

void IGirdLine::Join(const std::vector<DirNode>& dirs) {
    for (const DirNode dir : dirs)
        if (std::ranges::find(ListDirs, dir) == ListDirs.end()) ListDirs.push_back(dir);
    const int exits = exitsOf(ListDirs);
    // Roads along one axis only are straight, and so is a piece without directions, which keeps
    // the size - 1 below from wrapping. Right and up are two directions, giving value 1 and the
    // picture "P2".
    const bool straight = !(exits & (toUp | toDown)) || !(exits & (toLeft | toRight));
    MapType = straight ? MapLineType::P1 : MapLineType(ListDirs.size() - 1);
}

std::string IGirdLine::SpriteName() const { return "P" + std::to_string(int(MapType) + 1); }

int IGirdLine::GetRotation() const {
    for (const RoadTurn& turn : roadTurns)
        if (turn.shape == MapType && turn.exits == exitsOf(ListDirs)) return turn.degrees;
    return 0;
}

}  // namespace game
