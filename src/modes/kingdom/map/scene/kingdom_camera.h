// Looks down at the agent from the height and the angle that the scene gave it, until the player drags it away.
#pragma once
#include "engine/scene/component.h"

namespace engine {
class Camera;
}

namespace game {

class KingdomAgent;

class KingdomCamera : public engine::Component {
public:
    DECLARE_COMPONENT(KingdomCamera)
    static inline engine::Handle<KingdomCamera> Inst;
    VALUE(float, MoveSpeed, 18)
    VALUE(float, BustMoveSpeed, 120)  // while it catches up
    VALUE(float, DragSpeed, 0.4f)
    VALUE(float, MAP_SIZE_X, 512)  // of the ground, around the origin
    VALUE(float, MAP_SIZE_Y, 238)

    engine::Camera* GetCamera() const;
    void SetTarget(KingdomAgent* agent);  // jumps there
    engine::Vec3 FollowTargetPos() const;
    void Follow(bool forceBust);  // again, after a drag
    void CameraDrag(engine::Vec2 delta);
    void CalAllowRange(float fieldOfView);

    void onCreated() override;
    void onStarted() override;
    void onUpdate() override;

private:
    float pitch() const { return glm::radians(object().localEuler().x); }

    engine::Handle<KingdomAgent> mTarget;
    bool bWaitCameraMove = false, bBustMove = false;
    float height = 0, xMinEdge = 0, xMaxEdge = 0, yMinEdge = 0, yMaxEdge = 0;
};

}  // namespace game
