/*
 * Moves one coordinate of a node over time through Curve, or sets it at once. Both ways use the
 * same id for a node and an axis, so either one ends the slide that is running there.
 */
#include "ui/motion/slide.h"

#include "engine/scene/object.h"
#include "ui/motion/curve.h"

namespace game {

namespace {

using engine::ui::Node;

// Below 0, where no generated id is.
std::int64_t slideId(const Node* node, int axis) {
    // Address 0x1000 becomes 0x400, which gives -1024 for x and -1025 for y.
    return -std::int64_t((reinterpret_cast<std::uintptr_t>(node) >> 2) + unsigned(axis));
}

void setCoordinate(Node* node, int axis, float value) {
    if (!node) return;
    // Read anew at each step, so that slides along x and y can run together without undoing each
    // other.
    engine::Vec3 at = node->localPosition();
    at[axis] = value;
    node->setLocalPosition(at);
}

void slideAlong(Node* node, int axis, float to, std::function<void()> done) {
    if (!node) return;
    const engine::Handle<Node> moved = node;
    Curve::StartCurve(
        slideId(node, axis), Ease::Type::QuadIn, node->localPosition()[axis], to, GameUtils::slideTime,
        [moved, axis](float value) { setCoordinate(moved, axis, value); },
        [moved, done = std::move(done)] {
            if (moved && done) done();
        });
}

void placeAlong(Node* node, int axis, float at) {
    // Removed first, or the next tick would move the node off its new place.
    Curve::RemoverCurve(slideId(node, axis));
    setCoordinate(node, axis, at);
}

}  // namespace

void SlideX(Node* node, float x, std::function<void()> done) { slideAlong(node, 0, x, std::move(done)); }
void SlideY(Node* node, float y, std::function<void()> done) { slideAlong(node, 1, y, std::move(done)); }
void PlaceX(Node* node, float x) { placeAlong(node, 0, x); }
void PlaceY(Node* node, float y) { placeAlong(node, 1, y); }

}  // namespace game
