// The finger that drags a list.
#pragma once
#include "engine/ui/scroll.h"

namespace game {

class DragTrack {
public:
    bool press(bool pressed);  // both down and up; true: a drag has ended
    // How far the content must go to stay under the finger, in its own space. Smoothly: the way that made the touch a
    // drag doesn't count, so that the content doesn't jump.
    engine::Vec3 drag(const engine::Object& content, bool smoothly);
    bool drags() const { return started_; }

private:
    bool started_ = false;
    engine::Vec3 startOffset_{0}, last_{0};  // in the world
};

}  // namespace game
