#include "sample/walks/support/target.h"

#include "core/stage_type.h"
#include "engine/base/log.h"
#include "engine/physics/cast.h"
#include "engine/physics/collider.h"
#include "engine/scene/visuals.h"
#include "engine/scene/world.h"
#include "engine/ui/finger.h"
#include "engine/ui/label.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"
#include "sample/walks/support/wordings.h"

namespace sample {
namespace {

using engine::Object;
using engine::Vec2;
using engine::Vec3;
using Pixel = std::optional<Vec2>;

bool onScreen(Vec2 pixel) {
    return engine::Rect{0, 0, float(ui::screen().width), float(ui::screen().height)}.contains(pixel);
}

// Closed windows wait far behind the layer.
bool inLayer(const Object& node) { return std::abs(node.position().z - ui::layerOrigin.z) < 100; }

bool isShown(const ui::Label& label) {
    if (!label.working() || !inLayer(label.object()) || label.finalAlpha() <= 0) return false;
    const auto corners = label.worldCorners();
    const Vec3 middle = (corners[0] + corners[2]) / 2.0f;
    return onScreen(ui::worldToScreen(middle)) && (!label.panel() || label.panel()->contains(middle));
}

Pixel pixelInScene(Vec3 point) {
    const engine::Camera* camera = engine::Camera::mainCamera();
    if (!camera) return {};
    const Vec3 pixel = camera->worldToScreen(point);
    return pixel.z > 0 && onScreen(Vec2(pixel)) ? Pixel(Vec2(pixel)) : Pixel();
}

// Of a thing with a box that takes taps: a pixel where no widget and no other thing lies before it.
Pixel pixelOfSolid(const engine::BoxCollider& box, const Object& whole) {
    for (const float y : {0.f, 0.3f, -0.3f, 0.45f})
        for (const float z : {0.f, 0.35f, -0.35f}) {
            const Pixel pixel = pixelInScene(box.object().toWorld(box.center() + box.size() * Vec3(0, y, z)));
            if (!pixel || ui::nodeUnder(*pixel)) continue;
            const auto hit = engine::castRay(engine::Camera::mainCamera()->screenRay(*pixel));
            if (hit && hit->collider->object().isBelow(&whole)) return pixel;
        }
    return {};
}

// Of a node without a touch area: that of a button within it, else its own place.
Pixel pixelOf(Object* node) {
    if (!node || !node->activeInHierarchy()) return {};
    if (!node->isBelow(ui::root())) {
        const auto* box = node->get<engine::BoxCollider>();
        const bool inCity = game::GetCurStageType() == game::StageType::TownStage;
        return box && inCity ? pixelOfSolid(*box, *node) : pixelInScene(node->position() + Vec3(0, 0.5f, 0));
    }
    std::vector<ui::TouchArea*> areas;
    node->collect(areas);
    Vec2 pixel;
    for (ui::TouchArea* area : areas)
        if (ui::reach(&area->object(), pixel)) return pixel;
    pixel = ui::worldToScreen(node->position());
    return areas.empty() && inLayer(*node) && onScreen(pixel) ? Pixel(pixel) : Pixel();
}

void collectNamed(Object& below, std::string_view name, std::vector<Object*>& into) {
    for (Object* child : below.children()) {
        if (!child->active() || child->dying()) continue;
        std::string_view own = child->name();
        while (own != name && own.ends_with("(Clone)")) own.remove_suffix(std::size("(Clone)") - 1);
        if (own == name && std::ranges::find(into, child) == into.end()) into.push_back(child);
        collectNamed(*child, name, into);
    }
}

// The one of that number among those that can be reached, in reading order.
std::vector<Object*> nth(std::vector<Object*> nodes, std::size_t index) {
    std::erase_if(nodes, [](Object* node) { return !pixelOf(node); });
    std::ranges::stable_sort(nodes, {}, [](const Object* node) {
        const Vec2 at = ui::toLayer(node->position());
        return std::pair(-std::lround(at.y / 40), at.x);
    });
    return index < nodes.size() ? std::vector{nodes[index]} : std::vector<Object*>();
}

Pixel pixelOfPath(std::string_view path) {
    if (!ui::root()) return {};
    std::vector<Object*> nodes{ui::root()};
    while (!path.empty()) {
        const std::string_view step = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(path.size(), step.size() + 1));
        const std::size_t hash = step.find('#');
        std::vector<Object*> found;
        for (Object* node : nodes) collectNamed(*node, step.substr(0, hash), found);
        nodes = hash == step.npos ? found : nth(found, std::stoul(std::string(step.substr(hash + 1))));
    }
    Vec2 pixel;
    for (Object* node : nodes)
        if (ui::reach(node, pixel)) return pixel;
    for (Object* node : nodes)
        if (node->getInChildren<ui::TouchArea>())
            if (const Pixel within = pixelOf(node)) return within;
    return {};
}

Pixel pixelOfText(std::string_view text) {
    const std::vector<std::string> wanted = wordings(text, Match::Whole);
    for (const ShownText& shown : shownTexts()) {
        if (std::ranges::find(wanted, shown.text) == wanted.end()) continue;
        // Its button lies above it in the tree, or beside it.
        Vec2 pixel = ui::worldToScreen(shown.node->position());
        const Object* under = ui::nodeUnder(pixel);
        if (under && (shown.node->isBelow(under) || under->parent() == shown.node->parent())) return pixel;
    }
    return {};
}

}  // namespace

Target::Target(std::string path) : name_(path) {
    constexpr std::string_view scene = "scene:", text = "text:";
    if (path.starts_with(scene))
        find_ = [path = path.substr(scene.size())] {
            const Pixel pixel = pixelOf(engine::world().find(path));
            return pixel && !ui::nodeUnder(*pixel) ? pixel : Pixel();
        };
    else if (path.starts_with(text))
        find_ = [shown = path.substr(text.size())] { return pixelOfText(shown); };
    else
        find_ = [path] { return pixelOfPath(path); };
}

Target::Target(Object* node)
    : name_(node ? node->path() : "a missing node"),
      find_([node = engine::Handle<Object>(node)] { return pixelOf(node.get()); }) {}

Target::Target(Vec3 point)
    : name_(engine::join("the point ", point.x, " ", point.y, " ", point.z)),
      find_([point] { return pixelInScene(point); }) {}

Target::Target(Vec2 pixel)
    : name_(engine::join("the pixel ", pixel.x, " ", pixel.y)), find_([pixel] { return pixel; }) {}

std::vector<Object*> reachableNodes() {
    std::vector<ui::TouchArea*> areas;
    if (ui::root()) ui::root()->collect(areas);
    std::vector<Object*> nodes;
    Vec2 pixel;
    for (ui::TouchArea* area : areas)
        if (inLayer(area->object()) && ui::reach(&area->object(), pixel)) nodes.push_back(&area->object());
    return nodes;
}

std::vector<ShownText> shownTexts() {
    std::vector<ui::Label*> labels;
    if (ui::root()) ui::root()->collect(labels);
    std::vector<ShownText> texts;
    for (const ui::Label* label : labels)
        if (!label->text().empty() && isShown(*label)) texts.push_back({&label->object(), label->text()});
    return texts;
}

}  // namespace sample
