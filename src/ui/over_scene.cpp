/*
 * Projects a point of the 3D scene into the UI layer and moves a widget there.
 */
#include "ui/over_scene.h"

#include "engine/scene/visuals.h"
#include "engine/ui/screen.h"

namespace game {

bool PlaceOverScene(engine::ui::Node& node, engine::Vec3 point, float raise) {
    const engine::Camera* camera = engine::Camera::mainCamera();
    engine::Vec3 inLayer;
    if (!camera || !engine::ui::sceneToLayer(*camera, point, inLayer)) return false;
    // A position is relative to the parent, so the point is converted first; a node without a
    // parent takes it as it is. The raise is added afterwards, in the parent's units.
    const engine::Vec3 local = node.parent() ? node.parent()->toLocal(inLayer) : inLayer;
    node.setLocalPosition({local.x, local.y + raise, 0});
    return true;
}

}  // namespace game
