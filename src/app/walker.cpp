#include <cstdio>

#include "app/road.h"
#include "engine/assets/files.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/render/png.h"
#include "engine/render/renderer.h"
#include "engine/scene/visuals.h"
#include "engine/scene/world.h"
#include "engine/ui/finger.h"
#include "engine/ui/input.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"

namespace game {

namespace {

constexpr int settledAfter = 40, releasedAfter = 3, pauseAfterTap = 8;  // frames
constexpr int finger = 1;

bool endsWith(const engine::Object& node, std::string_view path) {
    const std::size_t slash = path.rfind('/');
    if (node.name() != path.substr(slash == path.npos ? 0 : slash + 1)) return false;
    return slash == path.npos || (node.parent() && endsWith(*node.parent(), path.substr(0, slash)));
}

// All that a finger could hit now.
std::vector<engine::Object*> reachable() {
    std::vector<engine::Object*> nodes;
    std::vector<ui::TouchArea*> areas;
    if (ui::root()) ui::root()->collect(areas);
    engine::Vec2 pixels;
    for (ui::TouchArea* area : areas)
        if (ui::reach(&area->object(), pixels)) nodes.push_back(&area->object());
    return nodes;
}

std::optional<engine::Vec2> findWidget(std::string_view path) {
    engine::Vec2 pixels;
    for (engine::Object* node : reachable())
        if (endsWith(*node, path) && ui::reach(node, pixels)) return pixels;
    return std::nullopt;
}

std::optional<engine::Vec2> findInScene(const std::string& path) {
    const engine::Camera* camera = engine::Camera::mainCamera();
    const engine::Object* object = engine::world().find(path);
    if (!camera || !object) return std::nullopt;
    const engine::Vec3 pixel = camera->worldToScreen(object->position() + engine::Vec3(0, 0.5f, 0));
    if (pixel.z <= 0 || ui::nodeUnder(engine::Vec2(pixel))) return std::nullopt;
    return engine::Vec2(pixel);
}

}  // namespace

void Walker::tap(const std::string& what) {
    constexpr std::string_view scene = "scene:", type = "type:";
    if (what.starts_with(type)) {
        ui::text(std::string_view(what).substr(type.size()));
        ++tap_;
        return;
    }
    const auto at = what.starts_with(scene) ? findInScene(what.substr(scene.size())) : findWidget(what);
    if (!at) return;
    ui::touchDown(finger, at->x, at->y);
    pressing_ = 1;
}

void Walker::keepPicture(const Station& station) const {
    if (pictures_.empty()) return;
    engine::Renderer& renderer = engine::renderer();
    renderer.setSmooth(true);
    renderer.frame();
    char number[16];
    std::snprintf(number, sizeof number, "%02zu-", station_ + 1);
    engine::writeFile(pictures_ + "/" + number + station.name + ".png", engine::encodePng(renderer.capture()));
    renderer.setSmooth(false);
}

void Walker::frame() {
    if (done()) return;
    const Station& station = road()[station_];
    if (pressing_ > 0) {
        ++pressing_;
        if (pressing_ == releasedAfter) {
            const ui::Touch* touch = ui::touch(finger);
            if (touch) ui::touchUp(finger, touch->position.x, touch->position.y);
            ++tap_;
        }
        if (pressing_ == releasedAfter + pauseAfterTap) pressing_ = 0;
        return;
    }
    if (settling_ > 0 || (tap_ == station.taps.size() && station.reached())) {
        if (++settling_ < settledAfter) return;
        keepPicture(station);
        engine::info("Reached: ", station.name);
        ++station_;
        tap_ = 0;
        settling_ = 0;
        since_ = engine::clock().realtime();
        return;
    }
    if (engine::clock().realtime() - since_ > station.within) {
        engine::error("Never reached: ", station.name);
        if (tap_ < station.taps.size()) {
            engine::error("Nobody can tap ", station.taps[tap_], ", only:");
            for (const engine::Object* node : reachable()) engine::error("    ", node->path());
        }
        keepPicture(station);  // shows where the road ended
        failed_ = true;
        return;
    }
    if (tap_ < station.taps.size()) tap(station.taps[tap_]);
}

}  // namespace game
