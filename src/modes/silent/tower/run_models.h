// The heroes, items and cells of a run through the silent tower.
#pragma once
#include <cstdint>
#include <string>

#include "model/fwd.h"

namespace NFMsg {
struct MsgSilentMapGrid;
}

namespace game {

namespace SilentItem {
inline constexpr int heal = 1531, revive = 1532, openBoss = 1533, settle = 1534;
inline constexpr int first = 1531, last = 1536;  // of those that can be taken along
}  // namespace SilentItem

struct SilentPartnerInfo {
    static constexpr int fullHP = 10000;
    std::int64_t id = 0;
    PartnerPtr Partner{};  // none: the player doesn't have it
    int HP = 0;
    int pos = -1;  // its cell in the formation; below 0: it has none

    bool Alive() const { return HP >= 1; }
    bool Fights() const { return Alive() && pos >= 0; }
    float Share() const { return float(HP) / fullHP; }
};

enum class SilentMapType { None = 0, Birth = 1, Bonfire = 2, Reward = 3, Event = 4, Boss = 5, Elite = 6, Monster = 7 };

struct SilentMapInfo {
    static SilentMapInfo NewSilentMapInfo(const NFMsg::MsgSilentMapGrid& msg);

    std::int64_t ID = 0;
    int X = 0, Y = 0;
    SilentMapType Type = SilentMapType::None;
    int linkState = 0;
    bool move = false;  // the server lets the player in, whatever its neighbours are
    bool Done = false;
    int ConfigID = 0;  // of its fight or event

    std::string Icon() const;
    bool HasDir(int dir) const;
    bool IsGuard() const { return Type == SilentMapType::Elite || Type == SilentMapType::Monster; }
};

}  // namespace game
