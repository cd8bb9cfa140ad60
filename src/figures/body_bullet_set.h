// A part of a model that flies as a bullet, such as a hook, and comes back to its slot. Passed by value.
#pragma once
#include "engine/scene/component.h"

namespace game {

struct BodyBulletSet {
    REF(engine::Object, BulletInst)
    REF(engine::Object, Slot)
    VALUE(float, EndTime, 0)               // real seconds from the end of the flight to the return
    REF(engine::Object, SwitchBulletInst)  // flies in place of BulletInst, which hides meanwhile
    VALUE(bool, RotReset, false)           // the flight doesn't turn it
    bool needRevert = false;               // what flies is a copy from the SceneObjectPool
    std::string revertPath;

    engine::Object* RealBulletObj() const { return SwitchBulletInst ? SwitchBulletInst.get() : BulletInst.get(); }
    void TrySwitchBullet() const;
    void AutoReset();  // Reset, after EndTime
    void Reset();
};

}  // namespace game
