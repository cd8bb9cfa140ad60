#include "modes/kingdom/map/scene/kingdom_agent.h"

#include "engine/base/clock.h"

namespace game {

DEFINE_COMPONENT(KingdomAgent)

void KingdomAgent::GotoPoint(std::vector<engine::Vec3> path, std::function<void()> ended) {
    mMoveEndCB = std::move(ended);
    mMovePath = std::move(path);
    mPathIndex = 0;
    if (mMovePath.empty()) OnMoveEnd();
}

void KingdomAgent::onUpdate() {
    if (mMovePath.empty()) return;
    float step = engine::clock().deltaTime() * KINGDOM_MOVE_SPEED;
    for (; mPathIndex < mMovePath.size(); ++mPathIndex) {
        const engine::Vec3 way = mMovePath[mPathIndex] - LookCenter();
        if (glm::length(way) >= step) return SetPosition(LookCenter() + engine::normalized(way) * step);
        step -= glm::length(way);
        SetPosition(mMovePath[mPathIndex]);
    }
    OnMoveEnd();
}

void KingdomAgent::OnMoveEnd() {
    mMovePath.clear();
    if (const auto ended = std::exchange(mMoveEndCB, {})) ended();
}

}  // namespace game
