/*
 * Paints the pictures of the end windows from distances: a shape is a function that tells how far
 * a point lies from its edge, negative inside. Panels, rules, strips and crests take a mood for
 * their colours, so victory and defeat share the drawing code. A lookup by name returns a size and
 * a paint function, or a picture of the theme for two of the names.
 */
#include "sample/standins/result_sprites.h"

#include "engine/ui/canvas.h"
#include "engine/ui/paint.h"
#include "sample/standins/glyphs.h"

namespace sample {
namespace result_art {

using engine::Color;
using engine::rgb;
using engine::Texture;
using engine::Vec2;
using engine::Vec4;
using ui::Canvas;

struct Mood {
    Color light, metal, dark, top, bottom;
    Glyph sign;
};
constexpr Mood won{rgb(0xfff3c4),        rgb(0xf0a93a),        rgb(0x551f0a),
                   rgb(0x5a3436, 0.96f), rgb(0x2c2135, 0.96f), Glyph::Crown};
constexpr Mood lost{rgb(0xd2e4ed),        rgb(0x7089ab),        rgb(0x102a51),
                    rgb(0x2c3a5a, 0.96f), rgb(0x1d1e33, 0.96f), Glyph::Flag};

// Beyond about 1.41 radii the glyph isn't measured and the radius itself is returned, a value well
// outside. With radius 25, a point 40 pixels off gives 1.6 * 1.6 = 2.56 and so 25.
auto glyphAt(Glyph glyph, Vec2 middle, float radius) {
    return [=](Vec2 p) {
        const Vec2 q = (p - middle) / radius;
        return glm::dot(q, q) > 2 ? radius : distanceTo(glyph, q) * radius;
    };
}

Texture panel(const Mood& mood) {
    return Canvas(64, 64)
        .box({0, 0, 64, 64}, 18, mood.top, mood.bottom)
        .outline({0, 0, 64, 64}, 18, 2.5f, mood.metal, mood.metal)
        .done();
}

// Thin at its ends, with a diamond in the middle.
Texture rule(const Mood& mood) {
    // The smaller distance wins, which joins line and diamond. The line is 1.6 pixels to each side
    // in the middle, 0.8 at halfway and nothing at the ends; the diamond reaches 10 pixels
    // sideways and 6 up and down.
    const auto shape = [](Vec2 p) {
        const Vec2 q = glm::abs(p - Vec2(320, 6));
        return std::min(q.y - 1.6f * (1 - q.x / 320), (q.x * 0.6f + q.y - 6) * 0.8f);
    };
    return Canvas(640, 12).shape(shape, mood.light, mood.metal).done();
}

Texture strip(const Mood& mood) {
    const Color shade{mood.dark.r, mood.dark.g, mood.dark.b, 0.55f};
    return Canvas(32, 32).box({0, 0, 32, 32}, 10, shade, shade).done();
}

// A medal between two wings, which droop after a defeat.
Texture crest(const Mood& mood, float lift) {
    constexpr Vec2 middle(180, 70);
    Canvas canvas(360, 150);
    // Starts with the shortest and lowest feather, 93 long, and ends with the longest, 165, which
    // so lies on top.
    for (int feather = 3; feather >= 0; --feather) {
        const float angle = lift - 0.2f * float(feather), length = 165 - 24 * float(feather);
        const Vec2 way(std::cos(angle), -std::sin(angle));
        // The distance to a line from the middle, less a width that is 1 at both ends and swells
        // to 13 at about 0.71 of the way, where along * along is a half. The absolute x mirrors it
        // into both wings.
        const auto shape = [=](float grown) {
            return [=](Vec2 p) {
                const Vec2 q(std::abs(p.x - middle.x), p.y - middle.y);
                const float along = std::clamp(glm::dot(q, way) / length, 0.0f, 1.0f);
                return glm::length(q - way * along * length) - 1 - 12 * std::sin(along * along * 3.14f) - grown;
            };
        };
        canvas.shape(shape(2), mood.dark, mood.dark).shape(shape(0), mood.light, mood.metal);
    }
    const auto disc = [=](float radius) { return [=](Vec2 p) { return glm::length(p - middle) - radius; }; };
    return canvas.shape(disc(45), mood.dark, mood.dark)
        .shape(disc(43), mood.light, mood.metal)
        .shape(disc(35), mood.dark, mood.top)
        .shape(glyphAt(mood.sign, middle, 25), mood.light, mood.metal)
        .done();
}

Texture star(Color edge, Color top, Color bottom) {
    const auto shape = [](float shrunk) {
        return [=](Vec2 p) { return ui::toStar(p - Vec2(32, 34), 5, 32, 0.52f) + shrunk; };
    };
    return Canvas(64, 64).shape(shape(0), edge, edge).shape(shape(2.5f), top, bottom).done();
}

// In the middle of a strip with room for five.
Texture starRow(int count) {
    Canvas canvas(80, 16);
    for (int i = 0; i < count; ++i) {
        // Centres the row at x = 40: two stars stand at 32 and 48, five at 8 to 72. A count of 0
        // leaves the strip empty.
        const Vec2 middle(48 - 8 * float(count) + 16 * float(i), 8.5f);
        canvas.shape([=](Vec2 p) { return ui::toStar(p - middle, 5, 8, 0.52f); }, won.light, won.metal);
    }
    return canvas.done();
}

Texture levelUp() {
    const auto arrow = glyphAt(Glyph::Up, Vec2(18), 15);
    return Canvas(36, 36)
        .shape([=](Vec2 p) { return arrow(p) - 2; }, rgb(0x1d3a1c), rgb(0x1d3a1c))
        .shape(arrow, rgb(0xe2ffb0), rgb(0x58b45c))
        .done();
}

}  // namespace result_art

std::optional<ui::SpritePicture> resultSprite(std::string_view name) {
    using namespace result_art;
    // Built at the first call. Each size repeats that of the canvas its function makes, so change
    // both together.
    static const std::map<std::string_view, ui::SpritePicture> all = {
        {"js-sld1", {64, 64, Vec4(20), [] { return panel(won); }}},
        {"js-sbd1", {64, 64, Vec4(20), [] { return panel(lost); }}},
        {"js-sld2", {640, 12, Vec4(0), [] { return rule(won); }}},
        {"js-sbd2", {640, 12, Vec4(0), [] { return rule(lost); }}},
        {"js-zd1", {32, 32, Vec4(12), [] { return strip(won); }}},
        {"js-zd2", {32, 32, Vec4(12), [] { return strip(lost); }}},
        {"mx-x1", {64, 64, Vec4(0), [] { return star(won.dark, won.light, won.metal); }}},
        {"mx-x2", {64, 64, Vec4(0), [] { return star(rgb(0x1d1a2c), rgb(0x6a6482), rgb(0x4a4560)); }}},
        {"results/crest-won", {360, 150, Vec4(0), [] { return crest(won, 0.35f); }}},
        {"results/crest-lost", {360, 150, Vec4(0), [] { return crest(lost, 0.05f); }}},
        {"results/level-up", {36, 36, Vec4(0), levelUp}},
    };
    // The last character is the count: "ybtx-x3" gives three stars. Larger digits are held at 5,
    // and the prefix ensures that there is a last character.
    if (name.starts_with("ybtx-x"))
        return ui::SpritePicture{80, 16, Vec4(0),
                                 [count = std::clamp(name.back() - '0', 0, 5)] { return starRow(count); }};
    if (name == "ybdk-01" || name == "yb-zbdk")
        return ui::themePicture(name == "ybdk-01" ? "theme/cell" : "theme/slot");
    const auto found = all.find(name);
    return found == all.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace sample
