/*
 * Gives straight unit headings from one fighter to another and deals out the grid's directions to
 * a volley, so that bullets without a target spread out at random.
 */
#include "battle/play/perform/skills/rays.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_formation_helper.h"
#include "engine/base/random.h"

namespace game {

engine::Vec3 HeadingTo(const BattleActor& from, const BattleActor& target) {
    return engine::normalized(target.GetBasePostion() - from.GetBasePostion());
}

engine::Vec3 FreeDirections::TakeToward(const BattleActor& from, const BattleActor& target) {
    std::erase(free_, BattleFormationHelper::GetDir(from, target));
    return HeadingTo(from, target);
}

// With nothing left, otherwise is used as it is, so headings may repeat from the ninth bullet on.
engine::Vec3 FreeDirections::TakeAny(int otherwise) {
    const int dir = free_.empty() ? otherwise : free_[std::size_t(engine::random().range(0, int(free_.size())))];
    std::erase(free_, dir);
    return BattleFormationHelper::Dir2Vector(dir);
}

}  // namespace game
