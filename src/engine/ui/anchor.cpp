#include "engine/ui/anchor.h"

#include "engine/ui/screen.h"

namespace engine::ui {

DEFINE_COMPONENT(Anchor)

void Anchor::onCreated() {
    place();
    resized_ = screen().resized.add([this] { place(); });
}

void Anchor::place() {
    const Vec2 at = (part(Pivot(side.value)) - 0.5f) * Vec2(screen().unitsWide(), screen().unitsHigh()) + offset.value;
    object().setLocalPosition({at, object().localPosition().z});
}

}  // namespace engine::ui
