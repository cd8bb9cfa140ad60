// The first finger, as the city's camera, buildings and figures feel it. One ray a press and one a release serve all.
#pragma once
#include <optional>

#include "engine/base/signal.h"
#include "engine/scene/object.h"

namespace game {

struct CityTouch {
    engine::Vec2 position{0};  // pixels
    bool overUI = false;
    engine::Handle<engine::Object> hit;  // the widget under it, or else the nearest thing of the scene
    float moved = 0;                     // units on its way here, which have turned the city

    bool Hits(const engine::Object* whole) const { return hit && whole && hit->isBelow(whole); }
};

class CityTouches {
public:
    static CityTouches& Instance();
    CityTouches();

    engine::Action<const CityTouch&> actionDown, actionUp;  // before any widget hears of it
    std::optional<engine::Vec2> Way() const;                // since it came down, in units; none while it isn't

private:
    void OnPress(bool down);

    int finger_ = -1;
    engine::Subscription presses_;
};

}  // namespace game
