#include "sample/standins/glyphs.h"

#include "sample/standins/outlines.h"

namespace sample {
namespace glyphs {

using namespace outline;

float sword(Vec2 p, float length) {
    return all(
        polygon(p, {{0, -length}, {0.15f, 0.25f - length}, {0.15f, 0.4f}, {-0.15f, 0.4f}, {-0.15f, 0.25f - length}}),
        stroke(p, {-0.38f, 0.55f}, {0.38f, 0.55f}, 0.15f), stroke(p, {0, 0.55f}, {0, 0.9f}, 0.15f),
        disc(p, {0, 1}, 0.13f));
}
float drop(Vec2 p) { return all(disc(p, {0, 0.3f}, 0.6f), polygon(p, {{0, -0.9f}, {0.48f, 0}, {-0.48f, 0}})); }

float arms(Glyph glyph, Vec2 p) {
    const Vec2 d = turned(p, 45), m = mirrored(p);
    switch (glyph) {
        case Glyph::Sword: return sword(d, 1.2f);
        case Glyph::Swords: return all(sword(d, 1.2f), sword(turned(p, -45), 1.2f));
        case Glyph::Dagger: return sword(turned(p, -145) + Vec2(0, 0.1f), 0.9f);
        case Glyph::Axe:
            return all(
                stroke(d, {0, -0.95f}, {0, 1.1f}, 0.16f),
                without(disc(d, {0, -0.35f}, 0.72f), all(disc(d, {0, -1.05f}, 0.52f), disc(d, {0, 0.35f}, 0.52f))));
        case Glyph::Bow:
            return all(std::max(ring(d, {0, 0.6f}, 1, 0.17f), d.y - 0.3f),
                       stroke(d, {-0.95f, 0.28f}, {0.95f, 0.28f}, 0.06f), stroke(d, {0, -0.8f}, {0, 0.95f}, 0.11f),
                       polygon(d, {{0, -1.15f}, {0.22f, -0.72f}, {-0.22f, -0.72f}}));
        case Glyph::Shield: {
            const float body = polygon(m, {{-1, -1.2f}, {0.72f, -0.66f}, {0.68f, 0.15f}, {0.45f, 0.58f}, {-1, 1.7f}});
            return without(body, std::abs(body + 0.17f) - 0.04f);
        }
        case Glyph::Bomb:
            return all(without(disc(p, {-0.12f, 0.22f}, 0.68f), disc(p, {-0.36f, 0}, 0.13f)),
                       stroke(d, {0.05f, -0.4f}, {0.05f, -0.6f}, 0.28f),
                       engine::ui::toStar(p - Vec2(0.68f, -0.68f), 5, 0.32f, 0.45f));
        default: return 9;
    }
}

float nature(Glyph glyph, Vec2 p) {
    const Vec2 m = mirrored(p);
    switch (glyph) {
        case Glyph::Flame:
            return without(all(disc(p, {0, 0.3f}, 0.64f), polygon(p, {{0.08f, -0.98f}, {0.55f, 0.05f}, {-0.3f, 0}}),
                               polygon(p, {{-0.52f, -0.5f}, {0, 0}, {-0.6f, 0.25f}})),
                           drop((p - Vec2(0, 0.5f)) * 2.2f) / 2.2f);
        case Glyph::Frost: {
            const Vec2 f = folded(p, 6);
            return all(stroke(f, {0, 0}, {0, -0.88f}, 0.14f), stroke(f, {0, -0.48f}, {0.24f, -0.7f}, 0.12f));
        }
        case Glyph::Bolt:
            return polygon(
                p, {{0.3f, -0.95f}, {-0.55f, 0.15f}, {-0.06f, 0.15f}, {-0.3f, 0.95f}, {0.55f, -0.2f}, {0.06f, -0.2f}});
        case Glyph::Drop: return without(drop(p), disc(p, {-0.24f, 0.36f}, 0.13f));
        case Glyph::Moon:
            return all(without(disc(p, {0, 0}, 0.85f), disc(p, {0.38f, -0.25f}, 0.7f)),
                       engine::ui::toStar(p - Vec2(0.45f, -0.25f), 4, 0.32f, 0.4f));
        case Glyph::Sun: return all(disc(p, {0, 0}, 0.45f), stroke(folded(p, 8), {0, -0.68f}, {0, -0.88f}, 0.16f));
        case Glyph::Star:
            return all(engine::ui::toStar(p + Vec2(0.12f, -0.1f), 4, 0.85f, 0.36f),
                       engine::ui::toStar(p - Vec2(0.58f, -0.58f), 4, 0.35f, 0.4f));
        case Glyph::Wind:
            return all(stroke(p, {-0.5f, -0.5f}, {0.85f, -0.5f}, 0.2f), stroke(p, {-0.85f, 0}, {0.55f, 0}, 0.2f),
                       stroke(p, {-0.35f, 0.5f}, {0.75f, 0.5f}, 0.2f));
        case Glyph::Swirl:
            return all(std::max(ring(p, {0, 0}, 0.78f, 0.18f), p.y), std::max(ring(p, {0.18f, 0}, 0.6f, 0.18f), -p.y),
                       std::max(ring(p, {0, 0}, 0.42f, 0.18f), p.y), std::max(ring(p, {0.18f, 0}, 0.24f, 0.18f), -p.y));
        case Glyph::Heart:
            return all(disc(m, {0.42f, -0.3f}, 0.46f), polygon(p, {{-0.74f, 0}, {0, -0.3f}, {0.74f, 0}, {0, 0.8f}}));
        case Glyph::Skull:
            return without(all(disc(p, {0, -0.15f}, 0.74f), box(p, {-0.42f, 0.2f, 0.84f, 0.68f}, 0.14f)),
                           all(disc(m, {0.3f, -0.05f}, 0.2f), stroke(m, {0.14f, 0.6f}, {0.14f, 1}, 0.07f)));
        case Glyph::Paw:
            return all(stroke(m, {0, 0.25f}, {0.25f, 0.52f}, 0.58f), disc(m, {0.26f, -0.52f}, 0.23f),
                       disc(m, {0.68f, -0.1f}, 0.21f));
        case Glyph::Eye:
            return without(std::max(disc(p, {0, 0.55f}, 1.1f), disc(p, {0, -0.55f}, 1.1f)),
                           ring(p, {0, 0}, 0.3f, 0.18f));
        case Glyph::Person: return all(disc(p, {0, -0.45f}, 0.38f), std::max(disc(p, {0, 0.75f}, 0.72f), p.y - 0.8f));
        case Glyph::Face:
            return without(disc(p, {0, 0}, 0.88f),
                           all(disc(m, {0.3f, -0.28f}, 0.15f), std::max(ring(p, {0, 0.05f}, 0.5f, 0.16f), 0.2f - p.y)));
        case Glyph::Hand:
            return all(box(p, {-0.38f, -0.05f, 1.05f, 0.92f}, 0.3f), stroke(p, {-0.22f, -0.78f}, {-0.22f, 0.2f}, 0.32f),
                       stroke(p, {-0.68f, 0.15f}, {-0.25f, 0.6f}, 0.3f), disc(p, {0.15f, -0.08f}, 0.17f),
                       disc(p, {0.48f, 0}, 0.17f));
        default: return 9;
    }
}

float things(Glyph glyph, Vec2 p) {
    const Vec2 m = mirrored(p);
    switch (glyph) {
        case Glyph::Cross:
            return all(box(p, {-0.8f, -0.26f, 1.6f, 0.52f}, 0.14f), box(p, {-0.26f, -0.8f, 0.52f, 1.6f}, 0.14f));
        case Glyph::Note:
            return all(disc(p, {-0.48f, 0.58f}, 0.3f), disc(p, {0.42f, 0.4f}, 0.3f),
                       stroke(p, {-0.25f, 0.55f}, {-0.25f, -0.6f}, 0.14f),
                       stroke(p, {0.65f, 0.4f}, {0.65f, -0.78f}, 0.14f),
                       stroke(p, {-0.18f, -0.56f}, {0.58f, -0.72f}, 0.28f));
        case Glyph::Card: {
            const float front = box(turned(p, 12), {-0.35f, -0.8f, 1.1f, 1.55f}, 0.16f);
            return all(without(front, engine::ui::toStar(turned(p, 12) - Vec2(0.2f, 0), 4, 0.42f, 0.45f)),
                       without(box(turned(p, -14), {-0.8f, -0.75f, 1, 1.45f}, 0.16f), front - 0.09f));
        }
        case Glyph::Lock:
            return all(without(box(p, {-0.65f, -0.15f, 1.3f, 1}, 0.18f), stroke(p, {0, 0.22f}, {0, 0.48f}, 0.2f)),
                       std::max(ring(p, {0, -0.35f}, 0.4f, 0.2f), p.y));
        case Glyph::Flag:
            return all(stroke(p, {-0.55f, -0.82f}, {-0.55f, 0.85f}, 0.16f),
                       polygon(p, {{-0.5f, -0.72f}, {0.75f, -0.72f}, {0.42f, -0.28f}, {0.75f, 0.16f}, {-0.5f, 0.16f}}));
        case Glyph::Chat:
            return without(all(box(p, {-0.88f, -0.7f, 1.76f, 1.2f}, 0.42f),
                               polygon(p, {{-0.5f, 0.3f}, {0.05f, 0.4f}, {-0.52f, 0.85f}})),
                           all(disc(m, {0, -0.1f}, 0.13f), disc(m, {0.42f, -0.1f}, 0.13f)));
        case Glyph::Question:
            return all(without(ring(p, {0, -0.38f}, 0.4f, 0.24f), box(p, {-1, -0.38f, 0.95f, 1}, 0)),
                       stroke(p, {0, 0.04f}, {0, 0.26f}, 0.24f), disc(p, {0, 0.7f}, 0.16f));
        case Glyph::Info: return all(disc(p, {0, -0.62f}, 0.19f), stroke(p, {0, -0.08f}, {0, 0.68f}, 0.3f));
        case Glyph::Play: return polygon(p, {{-0.45f, -0.7f}, {0.7f, 0}, {-0.45f, 0.7f}});
        case Glyph::Cycle: {
            const Vec2 half = p.y < 0 ? p : -p;
            return all(without(ring(half, {0, 0}, 0.66f, 0.22f), box(half, {0.3f, -0.4f, 1, 1}, 0)),
                       polygon(half, {{0.22f, -0.26f}, {0.85f, -0.72f}, {0.8f, -0.12f}}));
        }
        case Glyph::Up: return polygon(m, {{-1, -1.9f}, {0.75f, 0}, {0.3f, 0}, {0.3f, 0.85f}, {-1, 0.85f}});
        case Glyph::Crown:
            return polygon(m, {{-0.4f, -1.4f}, {0.4f, -0.05f}, {0.88f, -0.5f}, {0.68f, 0.62f}, {-0.4f, 0.62f}});
        case Glyph::Hourglass:
            return all(polygon(glm::abs(p), {{-0.5f, -0.2f}, {0.05f, 0}, {0.48f, 0.62f}, {-0.5f, 0.62f}}),
                       stroke(glm::abs(p), {0, 0.82f}, {0.58f, 0.82f}, 0.16f));
        default: return 9;
    }
}

}  // namespace glyphs

float distanceTo(Glyph glyph, engine::Vec2 point) {
    return std::min({glyphs::arms(glyph, point), glyphs::nature(glyph, point), glyphs::things(glyph, point)});
}

}  // namespace sample
