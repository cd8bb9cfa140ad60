// The second of sparkle on a point of a map that has just been completed.
#pragma once
#include <functional>

#include "engine/scene/object.h"

namespace game {

class PointEffect {
public:
    void Start(engine::Object& marker, std::function<void()> ended);
    bool Runs() const { return showEffect; }
    void Update();  // every frame

private:
    bool showEffect = false;
    float wait_time = 0;
    std::function<void()> callback;
    engine::Handle<engine::Object> mUIEffect;
};

}  // namespace game
