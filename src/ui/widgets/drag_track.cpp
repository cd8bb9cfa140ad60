#include "ui/widgets/drag_track.h"

#include <utility>

#include "engine/ui/screen.h"
#include "engine/ui/touch.h"

namespace game {

using engine::Vec3;
using engine::ui::Touch;

bool DragTrack::press(bool pressed) {
    const Touch* finger = engine::ui::currentTouch();
    if (pressed && finger) last_ = engine::ui::screenToWorld(finger->position);
    return std::exchange(started_, false);
}

Vec3 DragTrack::drag(const engine::Object& content, bool smoothly) {
    Touch* const finger = engine::ui::currentTouch();
    if (!finger) return Vec3(0);
    finger->clicks = Touch::Clicks::BelowThreshold;
    if (!std::exchange(started_, true))
        startOffset_ = smoothly ? Vec3(finger->totalDelta * engine::ui::unit, 0) : Vec3(0);
    const Vec3 at = engine::ui::screenToWorld(finger->position) - startOffset_;
    const Vec3 way = content.toLocal(at) - content.toLocal(last_);
    last_ = at;
    return way;
}

}  // namespace game
