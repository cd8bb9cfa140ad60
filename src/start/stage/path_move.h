// Walkers and flyers of decorative scenes: round and round along way points, facing the next one.
#pragma once
#include <vector>

#include "engine/scene/component.h"

namespace game {

class PathMove : public engine::Component {
public:
    DECLARE_COMPONENT(PathMove)
    REF_LIST(engine::Object, mListTrans)  // at least two
    VALUE(float, Timer, 5)                // seconds for the whole way
    VALUE(float, jiange, 2)               // seconds of rest behind it (jiange: interval)
    VALUE(float, RotateTimer, 0.5f)       // seconds of a turn

    void onStarted() override;
    void onUpdate() override;

private:
    void begin();
    std::vector<engine::Vec3> mListVec_;
    std::size_t index_ = 0;
    double mTime_ = 0;  // real time at the begin of the last round
    bool moving_ = false;
};

}  // namespace game
