// Where things are on the screen, and the way from the 3D scene to the widget layer.
#pragma once
#include "engine/base/signal.h"
#include "engine/ui/fwd.h"

namespace engine {
class Camera;
}

namespace engine::ui {

// One local unit in the world. Constants of lists and cards are world distances, so the two must differ.
inline constexpr float unit = 1.0f / 360;
inline constexpr Vec3 layerOrigin{50, 50, 50};  // the widget layer stands away from the 3D scene

// A screen higher than 16:9 has bars above and below, in which neither the interface nor a scene shows anything.
struct Screen {
    int width = 1920, height = 1080;  // pixels
    float unitsWide() const;          // 1280 at 16:9, never less
    float unitsHigh() const { return 720; }
    float halfWidth() const { return unitsWide() / 2; }  // edge anchors stand here
    float unitsWithBars() const;
    bool hasBars() const { return 9 * width < 16 * height; }
    float pixelsPerUnit() const { return float(width) / unitsWide(); }
    Action<> resized;
};
Screen& screen();

// Local units of the layer: the middle of the screen is 0.
inline Vec2 toLayer(Vec3 world) { return (Vec2(world) - Vec2(layerOrigin)) / unit; }
Vec3 screenToWorld(Vec2 pixels);  // in the plane of the widget layer
Vec2 worldToScreen(Vec3 point);   // of the widget layer
Vec3 screenToLocal(Vec2 pixels, const Node& in);
// A point of the 3D scene, as the world point of the widget layer in front of it. False: it is behind the camera.
bool sceneToLayer(const Camera& camera, Vec3 point, Vec3& into);

// The node below which all windows stand: named "UIRoot(Clone)", and it survives scene changes.
Node& makeRoot();
Node* root();

}  // namespace engine::ui
