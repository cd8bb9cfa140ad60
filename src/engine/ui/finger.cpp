#include "engine/ui/finger.h"

#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "engine/ui/input.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"
#include "engine/ui/unseen.h"

namespace engine::ui {

namespace {
constexpr int finger = 9;  // beside those of a player
}

bool reach(Node* node, Vec2& pixels) {
    const auto* area = node ? node->get<TouchArea>() : nullptr;
    if (!area || !area->working()) return false;
    const Rect box = area->box();
    // The middle first, then elsewhere: a badge may cover a part.
    for (Vec2 part : {Vec2(0.5f),
                      {0.5f, 0.25f},
                      {0.5f, 0.75f},
                      {0.25f, 0.5f},
                      {0.75f, 0.5f},
                      {0.1f, 0.1f},
                      {0.9f, 0.9f},
                      {0.1f, 0.9f},
                      {0.9f, 0.1f}}) {
        pixels = worldToScreen(node->toWorld({box.x + box.width * part.x, box.y + box.height * part.y, 0}));
        const bool visible = Rect{0, 0, float(screen().width), float(screen().height)}.contains(pixels);
        if (visible && nodeUnder(pixels) == node) return true;
    }
    return false;
}

bool tap(Node* node) {
    Vec2 at;
    if (!reach(node, at)) {
        warn("can't be tapped: ", node ? node->path() : "a missing node");
        return false;
    }
    lookFirst();
    touchDown(finger, at.x, at.y);
    touchUp(finger, at.x, at.y);
    return true;
}

bool tap(std::string_view path) {
    Node* const node = world().find(path);
    if (!node) warn("nothing to tap at ", path);
    return node && tap(node);
}

bool drag(Node* node, Vec2 by) {
    Vec2 at;
    if (!reach(node, at)) return false;
    lookFirst();
    touchDown(finger, at.x, at.y);
    const Vec2 step = by * screen().pixelsPerUnit() / 10.0f;
    for (int i = 0; i < 10; ++i) {
        at += step;
        touchMove(finger, at.x, at.y);
    }
    touchUp(finger, at.x, at.y);
    return true;
}

}  // namespace engine::ui
