// On the camera of the campaign's map and of the roaming map: it slides sideways, and stays over the land.
#pragma once
#include "engine/scene/component.h"

namespace game {

class AdventureCamera : public engine::Component {
public:
    DECLARE_COMPONENT(AdventureCamera)
    static inline engine::Handle<AdventureCamera> Inst;

    VALUE(float, DragSpeed, 0.4f)
    VALUE(float, MAP_SIZE_X, 512)

    void CameraDrag(engine::Vec2 delta);
    void CalAllowRange(float fieldOfView);
    void KeepOver(float left, float right) { sights_ = {left, right}; }  // what is to stay in sight
    // Both do nothing without a camera.
    static void FollowFinger();
    static void ResetTargetPos(int chapter);

    void onCreated() override { Inst = this; }
    void onStarted() override;

private:
    float xMaxEdge = 0;  // as far on the other side
    engine::Vec2 sights_{-1e6f, 1e6f};
};

// Keeps a node of the interface over an object of the scene, as the main camera sees it.
void PlaceOver(engine::Object& node, engine::Vec3 point);

}  // namespace game
