// The roaming map as a place to walk in: its event points, the player's figure, and which points are in view.
#pragma once
#include <set>

#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace game {

class Actor;
class RoamMapPoint;

// On the object of the scene at which an event point stands.
class RoamWayPoint : public engine::Component {
public:
    DECLARE_COMPONENT(RoamWayPoint)
    VALUE(int, configID, 0)
    VALUE(float, ObstacleRadius, 0.4f)  // 0: figures walk through it
    VALUE(float, ActionRadius, 0.5f)
};

class RoamMapSystem : public engine::Component {
public:
    DECLARE_COMPONENT(RoamMapSystem)
    static inline engine::Handle<RoamMapSystem> Inst;

    REF_LIST(RoamWayPoint, mWayPoints)
    VALUE(float, CheckViewableTime, 0.1f)

    engine::Action<RoamMapPoint&, bool> mViewCallback;  // it has come into view, or left it
    const std::set<RoamMapPoint*>& GetViewablePoint() const { return currViewPoint; }
    RoamMapPoint* FindMapPoint(int config) const;
    void ShowEffect(const RoamMapPoint* inReach);  // the ring on the ground; none: hidden
    void DestoryPoint();

    void onStarted() override;
    void onUpdate() override;

private:
    void createPlayer();

    std::vector<engine::Handle<RoamMapPoint>> mapList;
    std::set<RoamMapPoint*> currViewPoint;
    double mLastCheckTime = 0;  // real time
    engine::Handle<Actor> mActor;
    engine::Handle<engine::Object> mGoEffect;
};

// Keeps its height, and the player's figure in the middle of the picture.
class RoamMapCamera : public engine::Component {
public:
    DECLARE_COMPONENT(RoamMapCamera)
    VALUE(float, MoveSpeed, 18)

    void onStarted() override { height = object().position().y; }
    void onLateUpdate() override;

private:
    float height = 0;
};

}  // namespace game
