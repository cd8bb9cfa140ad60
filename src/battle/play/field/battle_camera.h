// The camera of a battle scene: its flight at the opening, and what lies under a finger. Points are screen pixels.
#pragma once
#include <functional>

#include "battle/play/field/fwd.h"
#include "engine/scene/clips.h"

namespace game {

class BattleCamera : public engine::Component {
public:
    DECLARE_COMPONENT(BattleCamera)
    engine::Camera* GetCamera() const { return mCam; }
    void PlayEntryAnimation(std::function<void()> callback);  // without a flight it calls back at once

    BattleActors RayCastActor(engine::Vec2 screenPos);  // the nearest first
    // -1: no cell, or this point was asked for in this frame already, here or by RayCastActor.
    int RayCastFieldPosition(engine::Vec2 screenPos);
    int RayCastSoldierFieldPosition(engine::Vec2 screenPos) const;  // always answers

    void onCreated() override;

private:
    engine::Routine fly(std::function<void()> callback);
    bool isNewRay(engine::Vec2 screenPos);

    engine::Handle<engine::Camera> mCam;
    engine::Handle<engine::ClipPlayer> anim;
    std::int64_t lastFrame = -1;
    engine::Vec2 lastPos{0};
};

}  // namespace game
