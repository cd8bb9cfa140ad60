/*
 * Keeps one table of sprites for the whole program and makes the painters that fill it.
 * Constructing an Artwork adds its sprites, and find gives a copy of an entry or nothing. The
 * functions in art pack a size with a painting function, which holds its colours and numbers by
 * value and so can run long after the call.
 */
#include "sample/standins/artwork.h"

#include <map>

#include "engine/ui/canvas.h"

namespace sample {

namespace art {

using engine::rgb;
using engine::Vec2;
using engine::Vec4;
using engine::ui::Canvas;

namespace {

constexpr Color white = rgb(0xffffff), night = rgb(0x1d1a2c), brass = rgb(0xffe6a6), bronze = rgb(0xb87427);

Color tint(Color color, float share) { return Canvas::mix(color, white, share); }
Color shade(Color color, float share) { return Canvas::mix(color, night, share); }

// Made on first use, so it is ready for Artwork constants in other sources, whose order of
// construction is not fixed. The keys only refer to their text, which has to outlive the table;
// string literals do.
std::map<std::string_view, SpritePicture>& known() {
    static std::map<std::string_view, SpritePicture> all;
    return all;
}

}  // namespace

SpritePicture plate(Color fill, Color edge) {
    return {32, 32, Vec4(12), [=] {
                return Canvas(32, 32)
                    .box({0, 0, 32, 32}, 10, edge, edge)
                    .box({2, 2, 28, 28}, 8, fill, shade(fill, 0.3f))
                    .done();
            }};
}

SpritePicture sign(Glyph glyph, Color dye, int size) {
    return {size, size, Vec4(0), [=] {
                // At size 40 the radius is 17, which leaves 3 pixels around the glyph for its dark
                // edge of 2.
                const float half = float(size) / 2, radius = half - 3;
                const auto grown = [=](float by) {
                    return [=](Vec2 p) { return distanceTo(glyph, (p - half) / radius) * radius - by; };
                };
                return Canvas(size, size).shape(grown(2), night, night).shape(grown(0), tint(dye, 0.3f), dye).done();
            }};
}

SpritePicture brooch(Sign sign, Color dye, int size, float roundness) {
    return {size, size, Vec4(0), [=] {
                const float s = float(size), radius = s * 0.255f;
                const Vec2 middle(s / 2, s / 2 - 1);
                // `inset` takes that much off each side and `drop` lowers the body: at size 72
                // body(0) is 66 wide and body(5) is 56.
                const auto body = [=](float inset, float drop = 0) {
                    const float half = s / 2 - 3 - inset;
                    return [=](Vec2 p) {
                        return Canvas::toBox(p, {middle.x - half, middle.y - half + drop, half * 2, half * 2},
                                             half * roundness);
                    };
                };
                const auto emblem = [=](float drop) {
                    return [=](Vec2 p) {
                        const Vec2 q = (p - middle - Vec2(0, drop)) / radius;
                        // Beyond about 1.48 radii the sign is not asked, and a plain positive
                        // distance keeps the pixel outside.
                        return glm::dot(q, q) > 2.2f ? radius : sign(q) * radius;
                    };
                };
                // The greater of two distances is the overlap of their shapes: the body and a
                // large circle from above. At size 72 the circle ends near y 34.6, so the light
                // covers the upper half.
                const auto shine = [=](Vec2 p) {
                    return std::max(body(6)(p), glm::length(p - Vec2(s * 0.42f, -s * 0.22f)) - s * 0.7f);
                };
                const bool dull = dye == ash;
                return Canvas(size, size)
                    .shape(body(0, 2), rgb(0x1d1a2c, 0.5f), rgb(0x1d1a2c, 0.5f), 3)
                    .shape(body(0), shade(bronze, 0.55f), shade(bronze, 0.7f))
                    .shape(body(1), dull ? tint(ash, 0.6f) : brass, dull ? ash : bronze)
                    .shape(body(4), shade(dye, 0.65f), shade(dye, 0.4f))
                    .shape(body(5), tint(dye, 0.18f), shade(dye, 0.32f))
                    .shape(shine, rgb(0xffffff, 0.26f), rgb(0xffffff, 0))
                    .shape(emblem(1.6f), shade(dye, 0.6f), shade(dye, 0.6f))
                    .shape(emblem(0), dull ? tint(ash, 0.6f) : white, tint(dye, dull ? 0.4f : 0.62f))
                    .done();
            }};
}

SpritePicture brooch(Glyph glyph, Color dye, int size, float roundness) {
    return brooch([glyph](Vec2 p) { return distanceTo(glyph, p); }, dye, size, roundness);
}

}  // namespace art

Artwork::Artwork(std::initializer_list<std::pair<std::string_view, engine::ui::SpritePicture>> sprites) {
    // insert leaves an entry that is there already, so a later Artwork can't replace a name.
    art::known().insert(sprites.begin(), sprites.end());
}

std::optional<engine::ui::SpritePicture> Artwork::find(std::string_view name) {
    const auto found = art::known().find(name);
    return found == art::known().end() ? std::nullopt : std::optional(found->second);
}

}  // namespace sample
