#pragma once
#include <optional>
#include <string>

#include "engine/base/math.h"

namespace game {

// What a hero's cell says of it in a mode.
struct HeroLook {
    std::optional<std::string> status{};  // in place of the level; empty: nothing is said
    engine::Color statusColor{};
    bool grey = false;
    std::optional<float> hp{};  // 0 to 1: a bar with the level beside it, in place of the stars
    bool placed = false;        // in the formation that is edited
    int team = 0;               // the number of another one that it stands in
    bool showsFlag = false;     // marks it if it can be improved
};

}  // namespace game
