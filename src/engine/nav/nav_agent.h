// Walks its object over the navigation mesh.
#pragma once
#include "engine/scene/visuals.h"

namespace engine {

class NavAgent : public Listed<NavAgent> {
public:
    DECLARE_COMPONENT(NavAgent)
    static constexpr bool plainData = true;
    VALUE(float, speed, 3.5f)
    VALUE(float, radius, 0.5f)
    VALUE(float, stoppingDistance, 0)  // it stops well within
    VALUE(bool, turns, true)           // the object faces where it walks

    // The way is known when this returns. False, and no way: an end is off the mesh.
    bool goTo(Vec3 target);
    void place(Vec3 point);  // onto the nearest point of the mesh, without walking
    void move(Vec3 offset);  // a step of its own, kept on the mesh
    void stop() { way_.clear(); }
    float remainingDistance() const;  // along the way; 0 without one
    bool onMesh() const;
    void onEnabled() override;
    void onDisabled() override;

    void step(float seconds);  // called once a frame by the layer

private:
    std::vector<Vec3> way_;  // corners still ahead, the next one last
};

}  // namespace engine
