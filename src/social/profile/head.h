// An avatar: an icon in a frame. Attributes and messages pack both into one number.
#pragma once
#include "player/team_manager.h"

namespace game {

struct Head {
    static constexpr int frameUnit = 100000, firstFrame = 1;
    int icon = 0, frame = 0;

    static Head Own() {
        const int packed = TeamManager::Instance->Head();
        return {packed % frameUnit, packed / frameUnit};
    }
    int Packed() const { return frame * frameUnit + icon; }
    bool operator==(const Head&) const = default;
};

}  // namespace game
