#include "engine/ui/scroll_motion.h"

#include "engine/ui/input.h"
#include "engine/ui/screen.h"
#include "engine/ui/scroll.h"

namespace engine::ui {

void pull(Vec3& momentum, Vec3 way, float share) { momentum += way * (share * 0.67f); }

void turnWheel(float& wheel, float by) {
    if (wheel * by < 0) wheel = 0;
    wheel += by;
}

void stop(Node& content, Vec3& momentum, float& wheel) {
    constexpr float seen = 1;
    if (PanelSpring::stop(content) || glm::length(momentum) > seen) stopIsNoClick();
    momentum = Vec3(0);
    wheel = 0;
}

void hold(Vec3& momentum, float& wheel, float seconds) {
    wheel = 0;
    dampen(momentum, 9, seconds);
}

Vec3 glide(Vec3& momentum, float& wheel, Vec2 axes, float seconds, float strength) {
    constexpr float wheelStep = 0.05f / unit;  // a world distance
    momentum -= Vec3(axes * (wheel * wheelStep), 0);
    if (glm::length(momentum) <= leastMomentum) {
        wheel = 0;
        return momentum = Vec3(0);
    }
    wheel = approach(wheel, 0, 20, seconds);
    return dampen(momentum, strength, seconds);
}

}  // namespace engine::ui
