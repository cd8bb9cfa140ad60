// An event point of the walkable map: its figure or chest, and the area in which the player can act on it.
#pragma once
#include "campaign/roam/roam_manager.h"
#include "engine/scene/component.h"

namespace game {

class Actor;
class RoamWayPoint;

class RoamMapPoint : public engine::Component {
public:
    DECLARE_COMPONENT(RoamMapPoint)
    static RoamMapPoint* Create(RoamWayPoint& wayPoint);  // none: there is no such point

    const MapData& Data() const { return *mData; }
    RoamEvent Event() const { return EventOf(*mData); }
    bool IsFinish() const;
    Actor* Figure() const { return mActor.get(); }  // may be none

    bool tempActionFlg = false;  // it has been acted on
    void OnPlayerAction(const engine::Object& player);
    void InterPointEnd();  // gone at once

    void onUpdate() override;

private:
    void appear();
    void CreateActorModel();
    void CreateBoxModel();
    void OnMapInfoFinish(int point, bool finished);
    engine::Routine OnPointEnd();

    const MapData* mData = nullptr;
    bool pointEnd = false;  // it may leave
    engine::Handle<Actor> mActor;
    engine::Handle<engine::Object> mGoBox;
    engine::Subscription answers_;
};

}  // namespace game
