/*
 * Draws the pictures of the city screen from formulas and hands them out by name. A sign is a
 * function giving the signed distance from a point to a shape, negative inside; small shapes are
 * joined with std::min and cut with std::max, and brooch makes the finished sign into a badge.
 * Each plain picture carries a function that draws it on a Canvas, so filling the table does not
 * run those. citySprite fills the table at its first call and afterwards only searches it.
 */
#include "sample/standins/city_sprites.h"

#include <map>

#include "engine/ui/canvas.h"
#include "sample/standins/artwork.h"

namespace sample {
namespace city_art {

using engine::Color;
using engine::Rect;
using engine::rgb;
using engine::Vec2;
using engine::Vec4;
using engine::ui::Canvas;
using engine::ui::SpritePicture;

constexpr Color white = rgb(0xffffff), night = rgb(0x1d1a2c), brass = rgb(0xffe6a6), bronze = rgb(0xb87427),
                red = rgb(0xe2574c), orange = rgb(0xf08a3c), gold = rgb(0xf2b63c), green = rgb(0x58b45c),
                teal = rgb(0x38a3a5), ice = rgb(0x58b6ea), blue = rgb(0x4a7fd9), violet = rgb(0x8a62cf),
                rose = rgb(0xe0628f), brown = rgb(0xb57b45), ash = rgb(0x77738a);

Color tint(Color color, float share) { return Canvas::mix(color, white, share); }
Color shade(Color color, float share) { return Canvas::mix(color, night, share); }

// ---- signs, as distances within the square from -1 to 1; y points down

using Sign = std::function<float(Vec2)>;

Sign glyph(Glyph which) {
    return [which](Vec2 p) { return distanceTo(which, p); };
}
float slab(Vec2 p, Rect at, float radius = 0.08f) { return Canvas::toBox(p, at, radius); }
float spot(Vec2 p, Vec2 at, float radius) { return glm::length(p - at) - radius; }
// The absolute value turns the edge of the disc into the middle of a ring: radius 0.38 and width
// 0.16 cover 0.30 to 0.46.
float hoop(Vec2 p, Vec2 at, float radius, float width) { return std::abs(spot(p, at, radius)) - width / 2; }
// Negating the hole swaps its inside and outside, so the larger value is negative only within the
// shape and outside the hole.
float cut(float shape, float hole) { return std::max(shape, -hole); }

float helmet(Vec2 p) {
    const float dome = std::min(spot(p, {0, -0.08f}, 0.72f), slab(p, {-0.72f, -0.1f, 1.44f, 1}, 0.25f));
    const float visor = std::min(slab(p, {-0.5f, -0.14f, 1, 0.26f}, 0.1f), slab(p, {-0.13f, 0, 0.26f, 1}));
    // The crest is joined after the cut, so the visor cannot bite into it. The visor's slit runs
    // on to y = 1, past the dome's end at 0.9, and is therefore open at the bottom.
    return std::min(cut(dome, visor), slab(p, {-0.11f, -1.05f, 0.22f, 0.4f}, 0.1f));
}
float satchel(Vec2 p) {
    // The line across the bag stops short of the clasp, at 0.24 on either side. Line and clasp are
    // later cut out of the body, so they show as gaps.
    const float flap = cut(slab(p, {-1, 0.08f, 2, 0.1f}), slab(p, {-0.24f, -0.1f, 0.48f, 0.5f}));
    const float clasp = std::abs(slab(p, {-0.2f, -0.06f, 0.4f, 0.42f})) - 0.045f;
    const float handle = std::max(hoop(p, {0, -0.45f}, 0.38f, 0.16f), p.y + 0.4f);
    return std::min(cut(slab(p, {-0.88f, -0.45f, 1.76f, 1.3f}, 0.26f), std::min(flap, clasp)), handle);
}
float list(Vec2 p) {
    // Folds three rows into one: y is measured from the nearest row at -0.46, 0 or 0.46, so y =
    // 0.5 becomes 0.04. The clamp prevents a fourth row: 0.9 rounds to row 2, is held at 1 and
    // becomes 0.44, off the writing.
    const Vec2 line(p.x, p.y - std::clamp(std::round(p.y / 0.46f), -1.0f, 1.0f) * 0.46f);
    const float writing = std::min(spot(line, {-0.38f, 0}, 0.11f), slab(line, {-0.16f, -0.07f, 0.66f, 0.14f}, 0.07f));
    return cut(slab(p, {-0.72f, -0.9f, 1.44f, 1.8f}, 0.18f), writing);
}
float trophy(Vec2 p) {
    const float cup =
        std::min(std::max(spot(p, {0, -0.3f}, 0.56f), -0.4f - p.y), slab(p, {-0.56f, -0.88f, 1.12f, 0.6f}));
    return std::min({cup, hoop({std::abs(p.x), p.y}, {0.62f, -0.42f}, 0.27f, 0.13f), slab(p, {-0.11f, 0, 0.22f, 0.7f}),
                     slab(p, {-0.48f, 0.6f, 0.96f, 0.28f})});
}
float pair(Vec2 p) {
    // Dividing the point by size scales the figure but also stretches its distances; multiplying
    // by size afterwards makes them comparable with the other shapes again.
    const auto person = [p](Vec2 at, float size) { return distanceTo(Glyph::Person, (p - at) / size) * size; };
    const float front = person({-0.28f, 0.08f}, 0.85f);
    // Subtracting 0.1 grows the front figure, and cutting that from the one behind leaves a gap of
    // 0.1 between them.
    return std::min(front, cut(person({0.42f, -0.06f}, 0.7f), front - 0.1f));
}
float calendar(Vec2 p) {
    const float pegs = slab({std::abs(p.x), p.y}, {0.3f, -0.95f, 0.2f, 0.5f}, 0.1f);
    const float page = cut(slab(p, {-0.82f, -0.7f, 1.64f, 1.55f}, 0.2f), slab(p, {-0.64f, -0.25f, 1.28f, 0.92f}));
    return std::min({page, pegs, distanceTo(Glyph::Star, (p - Vec2(0, 0.23f)) / 0.4f) * 0.4f});
}
float podium(Vec2 p) {
    return std::min({slab(p, {-0.26f, -0.2f, 0.52f, 1}), slab(p, {-0.88f, 0.15f, 0.52f, 0.65f}),
                     slab(p, {0.36f, 0.38f, 0.52f, 0.42f}),
                     distanceTo(Glyph::Star, (p - Vec2(0, -0.64f)) / 0.38f) * 0.38f});
}
float present(Vec2 p) {
    const float box = std::min(slab(p, {-0.68f, 0.05f, 1.36f, 0.8f}), slab(p, {-0.84f, -0.42f, 1.68f, 0.38f}));
    // The distance |x| - 0.08 describes an endless upright strip, which is cut out as the ribbon.
    // Using |x| for the bow mirrors one loop to both sides.
    return std::min(cut(box, std::abs(p.x) - 0.08f), hoop({std::abs(p.x), p.y}, {0.28f, -0.68f}, 0.2f, 0.13f));
}
float stall(Vec2 p) {
    // The same folding as in list, here along x, repeats one flap at -0.56, 0 and 0.56. The line
    // after it keeps the half of each disc below the roof's edge at -0.36.
    const float flap = p.x - std::clamp(std::round(p.x / 0.56f), -1.0f, 1.0f) * 0.56f;
    const float fringe = std::max(spot({flap, p.y}, {0, -0.36f}, 0.25f), -0.36f - p.y);
    return std::min({slab(p, {-0.84f, -0.82f, 1.68f, 0.46f}), fringe, slab(p, {-0.7f, 0.32f, 1.4f, 0.5f}),
                     slab({std::abs(p.x), p.y}, {0.56f, -0.4f, 0.14f, 0.9f})});
}
float priceTag(Vec2 p) {
    // Turns the axes by 45 degrees; 0.707, about 1 over the root of 2, keeps lengths as they were.
    // The tag can then be described lying straight, with its tip and hole at the upper left.
    const Vec2 along = Vec2(p.x + p.y, p.y - p.x) * 0.707f;
    const float point = (std::abs(along.y) - along.x - 1.1f) * 0.707f;
    return cut(std::max(slab(along, {-0.95f, -0.52f, 1.8f, 1.04f}, 0.12f), point), spot(along, {-0.52f, 0}, 0.15f));
}

// ---- pictures

using art::brooch;

SpritePicture plate(Color top, Color bottom, Color rimTop, Color rimBottom, float radius, float rim) {
    // The size leaves a middle to stretch between fixed corners. Radius 13 gives 32 pixels with a
    // border of 14 on each side, and so 4 in between; the same 4 remain for any whole radius.
    const int size = int(radius) * 2 + 6;
    return {size, size, Vec4(radius + 1), [=] {
                const float s = float(size);
                return Canvas(size, size)
                    .box({0, 0, s, s}, radius, top, bottom)
                    .outline({0, 0, s, s}, radius, rim, rimTop, rimBottom)
                    .done();
            }};
}

SpritePicture redDot() {
    return {20, 20, Vec4(0), [] {
                // Discs of 9.5 and 7.5 about the centre leave a rim 2 wide. The radius is captured
                // by value, since the inner function outlives the call that made it.
                const auto disc = [](float radius) { return [=](Vec2 p) { return spot(p, Vec2(10), radius); }; };
                return Canvas(20, 20)
                    .shape(disc(9.5f), white, brass)
                    .shape(disc(7.5f), tint(red, 0.25f), shade(red, 0.15f))
                    .done();
            }};
}

SpritePicture bubbleTail() {
    return {24, 14, Vec4(0), [] {
                // Negative inside a triangle that is 24 wide at y = 0 and comes to its point at
                // (12, 12). The factor 0.7 offsets the slope of the sum, which grows faster than
                // the true distance.
                const auto tip = [](Vec2 p) { return (std::abs(p.x - 12) + p.y - 12) * 0.7f; };
                return Canvas(24, 14).shape(tip, rgb(0xf1e2c3), rgb(0xf1e2c3)).done();
            }};
}

SpritePicture dusk() {  // darkens an edge of the screen
    return {8, 64, Vec4(0), [] {
                // A distance of -1 everywhere fills the whole canvas; the darkening comes from the
                // opacity alone, which goes from 0 to 0.62.
                return Canvas(8, 64).shape([](Vec2) { return -1.0f; }, rgb(0x1d1a2c, 0), rgb(0x1d1a2c, 0.62f)).done();
            }};
}

SpritePicture chevron(Color dye) {
    return brooch(
        [](Vec2 p) { return std::max(std::abs(p.y - 0.45f + std::abs(p.x)) * 0.7f - 0.2f, std::abs(p.x) - 0.85f); },
        dye, 56);
}

// The std::less<> allows a search by std::string_view without building a std::string. Of two
// entries with the same name the map would silently keep the first, so a new name must be unique.
std::map<std::string, SpritePicture, std::less<>> all() {
    using G = Glyph;
    const auto button = [](Sign sign, Color dye) { return brooch(std::move(sign), dye, 80, 0.5f); };
    const auto small = [](Sign sign, Color dye) { return brooch(std::move(sign), dye, 56); };
    const auto event = [](G sign, Color dye) { return brooch(glyph(sign), dye, 124); };
    const Color glass = rgb(0x2c2940, 0.84f), deepGlass = rgb(0x1d1a2c, 0.88f);
    return {{"city/hero", button(helmet, red)},
            {"city/bag", button(satchel, brown)},
            {"city/task", button(list, green)},
            {"city/achievement", button(trophy, gold)},
            {"zc-jn", button(glyph(G::Flame), violet)},
            {"zc-jn2", button(glyph(G::Lock), ash)},
            {"zc-jp", button(glyph(G::Flag), teal)},
            {"zc-jp2", button(glyph(G::Lock), ash)},
            {"zc-wg", button(glyph(G::Crown), blue)},
            {"zc-wg2", button(glyph(G::Lock), ash)},
            {"zc-hy", button(pair, rose)},
            {"zc-hy2", button(glyph(G::Lock), ash)},
            {"city/sign", small(calendar, orange)},
            {"city/rank", small(podium, blue)},
            {"city/community", small(glyph(G::Question), teal)},
            {"city/ads", small(glyph(G::Play), violet)},
            {"city/chat", small(glyph(G::Chat), teal)},
            {"city/dragon", small(glyph(G::Swords), red)},
            {"city/lock", small(glyph(G::Lock), ash)},
            {"city/fold", chevron(rgb(0x6a6299))},
            {"city/store", brooch(stall, gold, 66)},
            {"city/offers", brooch(priceTag, red, 66)},
            {"icon-kflb", brooch(present, rose, 66)},
            {"icon-czsk", brooch(glyph(G::Bolt), green, 66)},
            {"icon-dfsrk", event(G::Crown, gold)},
            {"icon-wjms", event(G::Cycle, orange)},
            {"icon-qqmb", event(G::Star, green)},
            {"icon-qqmb2", event(G::Bolt, green)},
            {"icon-sddzz", event(G::Frost, ice)},
            {"icon-dldrk", event(G::Swirl, violet)},
            {"icon-ydtfz", event(G::Bomb, red)},
            {"cjhd-rk", event(G::Card, red)},
            {"icon-jrhdrk", event(G::Note, rose)},
            {"icon-wangguozhan", event(G::Swords, blue)},
            {"icon-ltsrk", event(G::Swords, orange)},
            {"icon-jdzrk", event(G::Shield, blue)},
            {"icon-wjrk", event(G::Moon, violet)},
            {"icon-zyxy", event(G::Sun, gold)},
            {"icon-zyrw", event(G::Sword, teal)},
            {"qws-icon", event(G::Star, orange)},
            {"tmz-icon", event(G::Hourglass, teal)},
            {"icon-jjrw", event(G::Up, green)},
            {"city/dot", redDot()},
            {"city/tail", bubbleTail()},
            {"city/dusk", dusk()},
            {"city/plate", plate(glass, deepGlass, brass, bronze, 13, 1.5f)},
            {"city/glass",
             plate(rgb(0x2c2940, 0.55f), rgb(0x1d1a2c, 0.62f), rgb(0xffffff, 0.22f), rgb(0xffffff, 0.08f), 14, 1)},
            {"city/medal", plate(rgb(0x4a4568), rgb(0x2c2940), brass, bronze, 18, 3)},
            {"city/danger", plate(rgb(0xb8403a), rgb(0x7a2428), brass, bronze, 15, 2)},
            {"js-dk1", plate(rgb(0x3f3a5c), rgb(0x2f2b46), rgb(0xd9b877), rgb(0x8a6a3a), 16, 2)},
            {"js-dk2", plate(rgb(0x3a3452), rgb(0x353049), rgb(0x5b5580), rgb(0x4a4568), 16, 1.5f)}};
}

}  // namespace city_art

std::optional<engine::ui::SpritePicture> citySprite(std::string_view name) {
    // Filled once, at the first call, and constant from then on. The caller gets a copy of the
    // picture, or nothing for a name that is not in the table.
    static const auto pictures = city_art::all();
    const auto found = pictures.find(name);
    return found == pictures.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace sample
