// A floor of the silent tower as the generator makes it, and what it is made from.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Silent {

enum class MapGridType { None = 0, Birth = 1, Combat = 2, GameEvent = 3 };
enum class CombatType { primaryMob = 0, seniorMob = 1, boss = 2 };
enum class RoguleEventType { bonfire = 0, box = 1, npc = 2 };

// The directions of a floor: up, right, down, left.
inline constexpr int dirCount = 4;
inline constexpr int dX[dirCount] = {0, 1, 0, -1}, dY[dirCount] = {1, 0, -1, 0};

constexpr bool HasLink(int linkState, int dir) { return dir >= 0 && dir < 31 && (linkState >> dir & 1); }

struct XyNode {
    int x = 0, y = 0;

    static XyNode OfHash(int hash) { return {hash >> 16, hash & 0xFFFF}; }
    static XyNode OfText(const std::string& text);  // "3 2"; anything else gives 0, 0
    int HashVal() const { return y + x * 65536; }
    std::string ToString() const { return std::to_string(x) + ' ' + std::to_string(y); }
    XyNode Neighbour(int dir) const { return {x + dX[dir], y + dY[dir]}; }
    bool operator==(const XyNode&) const = default;
};

struct SilentMapGrid {
    XyNode gridPos;
    MapGridType gridType = MapGridType::None;
    int linkState = 0;  // a bit for each direction
    int subType = 0;    // a CombatType or a RoguleEventType
    int subConfig = 0;
    int randomSeed = 0;

    bool HasDir(int dir) const { return HasLink(linkState, dir & 31); }
};

struct SilentMapGroup {
    std::vector<SilentMapGrid> grids;  // in the order they were made

    SilentMapGrid* GetGrid(XyNode at);
};

struct SilentGridConfig {
    int minCount = 0, maxCount = 0;
    int configID = 0, configCount = 0;  // the first id, and how many there are to draw from
};

struct SilentMap {
    static constexpr int weight = 7, height = 4;  // of the board

    std::map<MapGridType, int> girdCount;  // one Birth; Combat counts the bosses too
    std::map<CombatType, SilentGridConfig> combatConfig;
    std::vector<std::pair<RoguleEventType, SilentGridConfig>> eventConfig;  // their order counts

    int GetGridNum() const;
};

struct MapGridPathNode {
    SilentMapGrid* grid;
    int dis;  // links from the start of the search
};

// All cells that can be reached from one, the nearest first.
std::vector<MapGridPathNode> FindPath(SilentMapGroup& group, SilentMapGrid& start);

}  // namespace Silent
