#include "battle/play/screen/battle_tutorial.h"

#include "engine/base/clock.h"

namespace game {

DEFINE_COMPONENT(BattleTutorial)

void BattleTutorial::onUpdate() {
    if (!shownFor_) return;
    *shownFor_ += engine::clock().deltaTime();
    for (ui::Sprite* sprite : uiList)
        if (sprite) sprite->setFillAmount(mCurve().Evaluate(wait_time > 0 ? *shownFor_ / wait_time : 1));
}

}  // namespace game
