/*
 * Shows the part that flies, and brings it back to Slot when the flight is over.
 */
#include "figures/body_bullet_set.h"

#include "content/object_pool.h"
#include "core/timers.h"

namespace game {

void BodyBulletSet::TrySwitchBullet() const {
    if (!SwitchBulletInst) return;
    if (BulletInst) BulletInst->setActive(false);
    SwitchBulletInst->setActive(true);
}

void BodyBulletSet::AutoReset() {
    if (EndTime <= 0) return Reset();
    // The timer gets its own copy, so the caller's set needn't live until EndTime has passed.
    TimerManager::StartTimer(EndTime, TimeMode::Once, [set = *this]() mutable { set.Reset(); });
}

void BodyBulletSet::Reset() {
    engine::Object* flown = RealBulletObj();
    if (!flown) return;
    flown->setParent(Slot);
    flown->setLocalPosition(engine::Vec3(0));
    flown->setLocalEuler(engine::Vec3(0));
    if (SwitchBulletInst) {
        flown->setActive(false);
        if (BulletInst) BulletInst->setActive(true);
    } else {
        flown->setLocalScale(engine::Vec3(1));
    }
    if (!needRevert) return;
    SceneObjectPool::Instance().RevertObject(std::exchange(revertPath, {}), flown);
    // With both handles empty, another Reset of this set stops at its first check and doesn't
    // revert the copy twice.
    BulletInst = SwitchBulletInst = static_cast<engine::Object*>(nullptr);
}

}  // namespace game
