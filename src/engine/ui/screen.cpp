#include "engine/ui/screen.h"

#include <algorithm>

#include "engine/render/renderer.h"
#include "engine/scene/visuals.h"
#include "engine/scene/world.h"
#include "engine/ui/atlas.h"
#include "engine/ui/widget.h"

namespace engine::ui {

namespace {

// Follows the renderer's size, and tells once a frame when it has changed.
struct Following {
    Screen screen;
    Following() {
        read();
        world().onStep(World::Step::Input, [this] {
            if (!read()) return;
            renewAtlas();  // letters are drawn at the size they are seen in
            screen.resized();
        });
    }
    bool read() {
        const int width = std::max(renderer().width(), 1), height = std::max(renderer().height(), 1);
        if (width == screen.width && height == screen.height) return false;
        screen.width = width;
        screen.height = height;
        return true;
    }
};

}  // namespace

float Screen::unitsWide() const { return std::max(1280.0f, 720.0f * float(width) / float(height)); }
float Screen::unitsWithBars() const { return unitsWide() * float(height) / float(width); }

Screen& screen() { return world().part<Following>().screen; }

Vec3 screenToWorld(Vec2 pixels) {
    const Screen& all = screen();
    const Vec2 local = (pixels - Vec2(all.width, all.height) / 2.0f) / all.pixelsPerUnit();
    return layerOrigin + Vec3(local * unit, 0);
}

Vec2 worldToScreen(Vec3 point) {
    const Screen& all = screen();
    return toLayer(point) * all.pixelsPerUnit() + Vec2(all.width, all.height) / 2.0f;
}

Vec3 screenToLocal(Vec2 pixels, const Node& in) { return in.toLocal(screenToWorld(pixels)); }

bool sceneToLayer(const Camera& camera, Vec3 point, Vec3& into) {
    const Vec3 pixel = camera.worldToScreen(point);
    into = screenToWorld(Vec2(pixel));
    return pixel.z > 0;
}

Node& makeRoot() {
    Node& node = create("UIRoot(Clone)");
    surviveSceneChange(node);
    node.setLayer(layer::UI);
    node.setLocalPosition(layerOrigin);
    node.setLocalScale(Vec3(unit));
    node.add<Panel>();
    return node;
}

Node* root() { return world().find("UIRoot(Clone)"); }

}  // namespace engine::ui
