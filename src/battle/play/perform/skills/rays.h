// What the skills share that send bullets straight across the field.
#pragma once
#include <vector>

#include "battle/play/perform/fwd.h"
#include "engine/base/math.h"

namespace game {

constexpr float rayLength = 12;  // world units: beyond any border

engine::Vec3 HeadingTo(const BattleActor& from, const BattleActor& target);

// Spreads bullets over the eight directions of the grid.
class FreeDirections {
public:
    engine::Vec3 TakeToward(const BattleActor& from, const BattleActor& target);  // whether it is free or not
    engine::Vec3 TakeAny(int otherwise);

private:
    std::vector<int> free_{0, 1, 2, 3, 4, 5, 6, 7};
};

}  // namespace game
