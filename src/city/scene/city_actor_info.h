// One figure of the city, on loan from the pool of models until Revert.
#pragma once
#include "engine/nav/nav_agent.h"
#include "figures/actor.h"

namespace game {

struct CityTouch;
struct ModelData;

class CityActorInfo {
public:
    struct Spot {
        engine::Vec3 position{0}, rotation{0};
        float scale = 1.4f;
    };

    const ModelData* mModelData = nullptr;
    engine::Handle<Actor> mActor;
    engine::Handle<engine::NavAgent> meshAgent;  // of one that walks

    // A fresh figure idles there; one that was shown before goes back. False: there is no such model.
    bool Show(const ModelData* model, const Spot& spot);
    void LetWalk(float speed);  // gives it its agent
    void WalkTo(engine::Vec3 target);
    void Stop();
    void Say(int text);
    bool IsHit(const CityTouch& touch) const;
    void Revert();

private:
    engine::Handle<engine::Object> tapBox_;
};

}  // namespace game
