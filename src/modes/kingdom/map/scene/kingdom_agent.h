// The unseen walker that stands for the selected team: the camera and the team's plate follow it.
#pragma once
#include <functional>
#include <vector>

#include "engine/scene/component.h"

namespace game {

class KingdomAgent : public engine::Component {
public:
    DECLARE_COMPONENT(KingdomAgent)
    static constexpr float KINGDOM_MOVE_SPEED = 20;

    // In place of the walk that is under way, whose end is never told. An empty path ends at once.
    void GotoPoint(std::vector<engine::Vec3> path, std::function<void()> ended);
    void SetPosition(engine::Vec3 position) { object().setPosition(position); }
    engine::Vec3 LookCenter() const { return object().position(); }
    void onUpdate() override;

private:
    void OnMoveEnd();

    std::vector<engine::Vec3> mMovePath;  // empty: it stands
    std::size_t mPathIndex = 0;
    std::function<void()> mMoveEndCB;
};

}  // namespace game
