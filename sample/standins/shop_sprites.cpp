/*
 * Draws shop pictures out of simple shapes and finds them by name. shopSprite turns a name into a
 * size and a callable that paints the picture when it is run, or into nullopt. The drawing
 * functions layer shapes on a canvas from back to front, so a dark shape under a slightly smaller
 * light one is left as a rim. A shape is a function giving the distance of a point from the edge,
 * negative inside.
 */
#include "sample/standins/shop_sprites.h"

#include "engine/ui/canvas.h"

namespace sample {
namespace shop_art {

using engine::Color;
using engine::rgb;
using engine::Texture;
using engine::Vec2;
using engine::ui::Canvas;

constexpr Color white = rgb(0xffffff), night = rgb(0x1d1a2c), gold = rgb(0xf6c453);
// The wheel takes one of these for each of its six sectors, so there must be at least six.
constexpr Color dyes[] = {rgb(0xe86a56), rgb(0x4f86d9), rgb(0x8fc05a), rgb(0x9a5aa8), rgb(0xf29a4b), rgb(0x38a3a5)};

Color light(Color color) { return Canvas::mix(color, white, 0.4f); }
Color dark(Color color) { return Canvas::mix(color, night, 0.5f); }
auto disc(Vec2 middle, float radius) {
    return [=](Vec2 p) { return glm::length(p - middle) - radius; };
}

Texture coin(Color dye) {
    const Vec2 middle(32);
    // A diamond, narrower than it is high: the edge lies about 10 pixels from the middle sideways
    // and 13 up and down.
    const auto gem = [=](Vec2 p) { return (std::abs(p.x - middle.x) * 1.3f + std::abs(p.y - middle.y)) * 0.6f - 8; };
    return Canvas(64, 64)
        .shape(disc(middle, 28), dark(dye), dark(dye))
        .shape(disc(middle, 26), light(dye), dye)
        .shape(disc(middle, 20), dye, light(dye))
        .shape(gem, white, light(light(dye)))
        .done();
}

Texture ticket() {
    const auto stub = [](float inset) {
        return [=](Vec2 p) {
            const float notch = std::min(disc({3, 32}, 7 + inset)(p), disc({61, 32}, 7 + inset)(p));
            // The max with the negated notch cuts both discs out of the box. As inset shrinks the
            // box it also widens the discs, so the rim is equally wide along the notches.
            return std::max(Canvas::toBox(p, {3, 13, 58, 38}, 5) + inset, -notch);
        };
    };
    return Canvas(64, 64)
        .shape(stub(0), dark(dyes[0]), dark(dyes[0]))
        .shape(stub(2), light(dyes[0]), dyes[0])
        .outline({16, 21, 32, 22}, 4, 2.5f, white, gold)
        .done();
}

// The loops come first so that the lid hides their lower ends: they reach down to 30 and the lid
// starts at 27. The ribbon goes over both.
Texture giftBox(Color dye) {
    return Canvas(96, 96)
        .outline({24, 8, 25, 22}, 11, 5, light(gold), gold)
        .outline({47, 8, 25, 22}, 11, 5, light(gold), gold)
        .box({16, 40, 64, 50}, 6, dark(dye), dye)
        .box({10, 27, 76, 20}, 6, light(dye), dye)
        .box({41, 27, 14, 63}, 2, light(gold), gold)
        .done();
}

Texture plus() { return Canvas(36, 36).box({2, 14, 32, 8}, 4, white, gold).box({14, 2, 8, 32}, 4, white, gold).done(); }

// Six sectors, one of them with its middle at the top.
constexpr int wheelSize = 320;
Texture wheel() {
    constexpr float radius = wheelSize / 2.0f, sixth = 3.14159265f / 3;
    const Vec2 middle(radius);
    Canvas canvas(wheelSize, wheelSize);
    canvas.shape(disc(middle, radius - 1), light(gold), dark(gold)).shape(disc(middle, radius - 9), night, night);
    for (int sector = 0; sector < 6; ++sector) {
        // Canvas y grows downward, so sector 0 points up at (0, -1) and sector 1 follows clockwise
        // at about (0.87, -0.5).
        const Vec2 out(std::sin(float(sector) * sixth), -std::cos(float(sector) * sixth));
        const auto wedge = [=](Vec2 p) {
            const Vec2 q = p - middle;
            // Distance to the nearer straight side, zero at 30 degrees from the sector's middle.
            // The 1 added below leaves a dark line two pixels wide between neighbours.
            const float toRim = std::abs(q.x * out.y - q.y * out.x) * 0.866f - glm::dot(q, out) * 0.5f;
            return std::max(toRim + 1, glm::length(q) - radius + 11);
        };
        const Color dye = Canvas::mix(dyes[sector], night, 0.3f);
        canvas.shape(wedge, dye, dye);
    }
    return canvas.shape(disc(middle, 26), dark(gold), dark(gold)).shape(disc(middle, 23), light(gold), gold).done();
}

// The place in this list picks the dye, so a name put in the middle recolours those after it.
// Places 1 and 7 share a dye.
constexpr std::string_view coins[] = {
    "daoju-lvbi",    "daoju-yongbi",  "daoju-jifen",  "daoju-jialanbi", "sz-csb",    "cjhd-hjb",         "icon-wg-gwb",
    "icon-sdjf",     "icon-ydjf",     "icon-wjjifen", "icon-fuwen",     "tmz-jifen", "icon-nvshenjifen", "icon-jdzjf",
    "ybzl-icon-zyb", "ybzl-icon-hls", "yp-icon-fjsp", "yp-icon-ql",     "daoju-znq", "daoju-dianfengbi"};

}  // namespace shop_art

std::optional<engine::ui::SpritePicture> shopSprite(std::string_view name) {
    using namespace shop_art;
    const auto square = [](int side, std::function<Texture()> draw) {
        return engine::ui::SpritePicture{side, side, engine::Vec4(0), std::move(draw)};
    };
    const auto dye = [](std::size_t number) { return dyes[number % std::size(dyes)]; };
    if (name == "wheel") return square(wheelSize, wheel);
    if (name == "icon-lijuan") return square(64, ticket);
    if (name == "js-zbj") return square(36, plus);
    // The code of the last character picks the dye: '1' is 49, and 49 % 6 is 1. The prefix makes
    // sure that there is a last character.
    if (name.starts_with("gift-"))
        return square(96, [color = dye(std::size_t(name.back()))] { return giftBox(color); });
    if (const auto found = std::ranges::find(coins, name); found != std::end(coins))
        return square(64, [color = dye(std::size_t(found - coins))] { return coin(color); });
    return std::nullopt;
}

}  // namespace sample
