// A checkpoint of the expedition's maps, and the grid that they stand on.
#pragma once
#include <vector>

namespace game {

struct EcityMapData;

enum class CheckpointType {
    combatNormal = 1,
    addhp = 2,
    box = 3,
    rebirth = 4,
    ram = 5,  // a random event
    start = 6,
    combatElite = 7,
    combatBoss = 8,
};

struct GirdNode {
    int Row = 0, Col = 0;  // along x, along y
    bool operator==(const GirdNode&) const = default;
};

struct GirdInfo {
    GirdInfo() = default;
    explicit GirdInfo(const EcityMapData& row);

    int ConfigID = 0;
    int Level() const { return ConfigID / 1000; }
    int Set() const { return ConfigID % 1000 / 100; }  // the map's variant
    int RealID() const { return ConfigID % 100; }      // its number on the map
    CheckpointType checkpointType = CheckpointType::start;
    int regionLID = 0;  // the map's half: 1 left, 2 right
    GirdNode Node;
    std::vector<int> NextGirdID;  // the numbers of those that a road leads to

    bool IsFinish = false;
    int RandomEvent = 0;  // 1 to 6, once the server has drawn it
};

}  // namespace game
