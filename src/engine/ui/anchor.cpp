#include "engine/ui/anchor.h"

#include "engine/ui/corners.h"
#include "engine/ui/screen.h"

namespace engine::ui {

float cornerX() {
    constexpr float veryWide = 2.1f, inset = 77.5f;
    const Screen& all = screen();
    return all.halfWidth() - (float(all.width) > veryWide * float(all.height) ? inset : 0);
}

DEFINE_COMPONENT(Anchor)

void Anchor::onCreated() {
    place();
    resized_ = screen().resized.add([this] { place(); });
}

void Anchor::place() {
    const Vec2 way = 2.0f * part(Pivot(side.value)) - 1.0f;  // from the middle: -1, 0 or 1
    const float x = way.y == 0 ? screen().halfWidth() : cornerX();
    const Vec2 at = way * Vec2(x, screen().unitsHigh() / 2) + offset.value;
    object().setLocalPosition({at, object().localPosition().z});
}

}  // namespace engine::ui
