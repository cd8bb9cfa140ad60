// Parts of a figure that move by themselves, on top of what its clips do.
#pragma once
#include "engine/scene/clips.h"

namespace engine {

// Turns its object, a head or an eye, toward a target. Without one, or switched off, it stands as it did at the start.
class LookAtBone : public Component {
public:
    DECLARE_COMPONENT(LookAtBone)
    REF(Object, target)
    VALUE(float, limit, 60)  // degrees off the start
    void onCreated() override { start_ = object().localRotation(); }
    void onLateUpdate() override;
    void onDisabled() override { object().setLocalRotation(start_); }

private:
    Quat start_{1, 0, 0, 0};
};

// Lets its object, a plait or the end of a cloak, lag behind the movement of its parent and swing back.
class SpringBone : public Component {
public:
    DECLARE_COMPONENT(SpringBone)
    VALUE(float, length, 0.3f)   // from the object to the tip that swings, along its local y
    VALUE(float, stiffness, 60)  // a second squared
    VALUE(float, damping, 6)     // a second
    void onEnabled() override;
    void onLateUpdate() override;
    void onDisabled() override { object().setLocalRotation(start_); }

private:
    Vec3 rest() const;  // where the tip would stand without swinging
    Quat start_{1, 0, 0, 0};
    Vec3 tip_{0}, velocity_{0};
};

// Effects carry these beside a clip player: their one state is its default clip.
class StateAnimator : public Component {
public:
    DECLARE_COMPONENT(StateAnimator)
    void stopPlayback();
    void replay();  // the current state, from its start
    void setSpeed(float speed);
};

}  // namespace engine
