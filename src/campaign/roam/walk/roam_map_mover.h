// On the player's figure of the walkable map: walks it, and finds the event point in its reach.
#pragma once
#include "engine/scene/component.h"

namespace engine {
class NavAgent;
}

namespace game {

class RoamMapPoint;

class RoamMapMover : public engine::Component {
public:
    DECLARE_COMPONENT(RoamMapMover)
    static RoamMapMover* GetInst() { return _inst.get(); }

    float Speed = 4;
    void DoMove(engine::Vec3 direction);  // every frame while the stick is held
    void DoAction();
    RoamMapPoint* InReach() const { return pointInfo.get(); }

    void onCreated() override { _inst = this; }
    void onEnabled() override;
    void onDisabled() override;
    void onStarted() override;
    void onUpdate() override;
    void onTriggerEnter(engine::Collider& other) override;
    void onTriggerExit(engine::Collider& other) override;

private:
    void step(engine::Vec3 direction);
    void setWalking(bool walking);
    void setReach(RoamMapPoint* point);

    static inline engine::Handle<RoamMapMover> _inst;
    engine::Handle<engine::NavAgent> mAgent;
    engine::Handle<RoamMapPoint> pointInfo;
    engine::Vec3 targetDir{0};
    bool bMove = false;
    std::int64_t mLastMoveFrame = 0;
};

}  // namespace game
