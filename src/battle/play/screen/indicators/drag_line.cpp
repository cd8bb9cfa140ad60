/*
 * Draws a row of chevrons that runs along a curve, with a larger one at its end. SetCurve builds a
 * ribbon that is not drawn itself but measured: its u counts chevrons, and its edges give their
 * place, width and direction. fill reads it at the u of each chevron, and onUpdate shifts the row
 * and asks for a new drawing.
 */
#include "battle/play/screen/indicators/drag_line.h"

#include "engine/base/clock.h"
#include "engine/ui/atlas.h"

namespace game {

DEFINE_COMPONENT(DragLine)

namespace {

using engine::Vec2;

struct CrossSection {
    Vec2 middle, side;  // from the middle to one edge
    engine::Color color;
};

// Vertices come in pairs, one per edge. The search stops at the last segment, so k + 3 stays in
// range; the strip needs two pairs at least. Places are blended within the segment, the colour is
// that of its far end.
CrossSection sectionAt(const engine::Mesh& strip, float u) {
    std::size_t k = 0;
    while (k + 4 < strip.uv.size() && strip.uv[k + 2].x < u) k += 2;
    const float length = strip.uv[k + 2].x - strip.uv[k].x;
    // A segment without length, as when all points coincide, would divide by zero.
    const float share = length > 0 ? (u - strip.uv[k].x) / length : 0;
    const Vec2 left = glm::mix(strip.vertices[k], strip.vertices[k + 2], share),
               right = glm::mix(strip.vertices[k + 1], strip.vertices[k + 3], share);
    return {(left + right) / 2.0f, (right - left) / 2.0f, strip.colors[k + 2]};
}

void chevron(ui::Geometry& into, const CrossSection& at, float size, engine::Color color, Vec2 shift) {
    // A quarter turn of the side gives the way ahead: (0, -13) becomes (13, 0).
    const Vec2 side = at.side * size, ahead = Vec2(-side.y, side.x), tip = at.middle + shift, white(ui::whiteUv());
    for (const Vec2 wing : {side, -side})
        into.quad({tip + wing - ahead * 1.5f, tip + wing - ahead * 0.7f, tip, tip - ahead * 0.8f},
                  {white, white, white, white}, {color, color, color, color});
}

}  // namespace

void DragLine::SetCurve(engine::Vec3 begin, engine::Vec3 center, engine::Vec3 end, engine::Color beginColor,
                        engine::Color endColor) {
    // A length of 300 with a period of 30 gives u = 10 at the end. The normal must be -z: with +z
    // the sides would swap and the chevrons point backwards.
    Strip{begin, center, end, Width, 1 / Period, {0, 0, -1}}.Fill(strip_);
    Strip::Paint(strip_, beginColor, endColor);
    markChanged();
}

engine::Rect DragLine::drawingRect() const {
    const Vec2 low = Vec2(strip_.boundsMin) - 2 * Width(), size = Vec2(strip_.boundsMax) + 2 * Width() - low;
    return {low.x, low.y, size.x, size.y};
}

void DragLine::fill(ui::Geometry& into) {
    if (strip_.uv.empty()) return;
    const float end = strip_.uv.back().x;
    const auto draw = [&](float u, float size) {
        const CrossSection at = sectionAt(strip_, u);
        // The dark copy goes first, so that the coloured one covers it.
        chevron(into, at, size, {0, 0, 0, 0.45f}, {0, -3});
        chevron(into, at, size, at.color, {0, 0});
    };
    // Stops a period short to leave room for the head: with an end of 5 and a scroll of 0.4,
    // chevrons stand at 0.4, 1.4, 2.4 and 3.4.
    for (float u = scrolled_; u < end - 1; ++u) draw(u, 1);
    draw(end, 1.8f);
}

void DragLine::onUpdate() {
    // After a whole period each chevron stands where the next one was, so the wrap doesn't show.
    scrolled_ = std::fmod(scrolled_ + Speed * engine::clock().realDeltaTime(), 1.0f);
    markChanged();
}

}  // namespace game
