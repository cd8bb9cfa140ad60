#include "start/stage/path_move.h"

#include "engine/base/clock.h"
#include "engine/scene/tween.h"

namespace game {

DEFINE_COMPONENT(PathMove)

using engine::Vec3;

void PathMove::onStarted() {
    for (const auto& point : mListTrans)
        if (point) mListVec_.push_back(point->position());
}

void PathMove::onUpdate() {
    if (mListVec_.size() < 2) return;
    const double now = engine::clock().realtime();
    if (now - mTime_ >= Timer + jiange) {
        mTime_ = now;
        begin();
    }
    if (!moving_ || glm::distance(object().position(), mListVec_[index_ + 1]) > 0.1f) return;
    index_ = index_ + 2 < mListVec_.size() ? index_ + 1 : 0;
    engine::tween::lookAt(object(), mListVec_[index_ + 1], RotateTimer);
}

void PathMove::begin() {
    moving_ = true;
    index_ = 0;
    object().setPosition(mListVec_[0]);
    object().setRotation(engine::lookRotation(mListVec_[1] - mListVec_[0]));
    engine::tween::path(object(), {mListVec_.begin() + 1, mListVec_.end()}, Timer).ease([](float t) { return t; });
}

}  // namespace game
