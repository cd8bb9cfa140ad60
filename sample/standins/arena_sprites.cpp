/*
 * Draws flat grounds, symbols and tall banners from small constant tables, where a row gives a
 * name and its colours. arenaSprite looks through the tables in turn and returns the size of the
 * picture with a function that paints it, so nothing is painted until that function is called. The
 * function holds a reference to its row, which stays valid because the tables live as long as the
 * program.
 */
#include "sample/standins/arena_sprites.h"

#include "engine/ui/canvas.h"
#include "sample/standins/glyphs.h"

namespace sample {
namespace arena_art {

using engine::Color;
using engine::rgb;
using engine::Vec2;
using engine::ui::Canvas;

constexpr Color night = rgb(0x1d1a2c), slate = rgb(0x4d4868), dusk = rgb(0x3b3754), rim = rgb(0x766f9c),
                gold = rgb(0xf6c453), green = rgb(0x46d478), red = rgb(0xf0564a), white = rgb(0xfdfbf7),
                sea = rgb(0x35606c), foam = rgb(0x5cc4c0);

struct Plate {
    std::string_view name;
    Color fill, edge;
};
constexpr Plate plates[] = {{"jjc-jld1", slate, rim},   {"jjc-jld2", rgb(0x5d5480), gold}, {"dfs-dz-mzd1", dusk, dusk},
                            {"dfs-dz-mzd2", sea, foam}, {"dfs-dz-ckxqd1", slate, rim},     {"dfs-dz-ckxqd3", sea, foam},
                            {"dfs-zt1", slate, rim},    {"dfs-zt2", rgb(0x8a6230), gold},  {"dfs-zt3", dusk, dusk}};

// The inner box lies 2 pixels in and its corner radius is 2 less, 7 for 9, so the edge keeps the
// same width round the corners.
engine::Texture plate(const Plate& look) {
    return Canvas(28, 28)
        .box({0, 0, 28, 28}, 9, look.edge, look.edge)
        .box({2, 2, 24, 24}, 7, look.fill, look.fill)
        .done();
}

// Serves both symbols and banners. On a banner the colour is that of the ground, and `upsideDown`
// has no effect.
struct Sign {
    std::string_view name;
    Glyph glyph;
    Color color;
    bool upsideDown = false;
};
constexpr Sign signs[] = {
    {"jjc-jt1", Glyph::Up, green},         {"jjc-jt2", Glyph::Up, red, true},   {"jjc-szjt1", Glyph::Up, green},
    {"jjc-szjt2", Glyph::Up, red, true},   {"sj-jt", Glyph::Up, green},         {"sj-jt2", Glyph::Up, red, true},
    {"arena/versus", Glyph::Swords, gold}, {"arena/crown", Glyph::Crown, gold}, {"arena/play", Glyph::Play, white},
    {"arena/open", Glyph::Hourglass, rim}, {"arena/search", Glyph::Eye, white}, {"arena/auto", Glyph::Cycle, green}};

// A signed distance in pixels: dividing by `size` brings the point to the glyph's own scale, and
// size.x brings the result back. So size.x has to be positive, while a negative size.y mirrors the
// glyph. `grown` moves the outline out by that many pixels.
auto glyphAt(Glyph glyph, Vec2 middle, Vec2 size, float grown) {
    return [=](Vec2 p) { return distanceTo(glyph, (p - middle) / size) * size.x - grown; };
}

engine::Texture sign(const Sign& look) {
    // Up with a height of -27 points down. From 32 + 27 = 59 to the border at 64 there are 5
    // pixels, room for the dark edge of 2.5.
    const Vec2 middle(32), size(27, look.upsideDown ? -27 : 27);
    return Canvas(64, 64)
        .shape(glyphAt(look.glyph, middle, size, 2.5f), night, night)
        .shape(glyphAt(look.glyph, middle, size, 0), Canvas::mix(look.color, white, 0.35f), look.color)
        .done();
}

// The hub's banners, one a mode.
constexpr Sign banners[] = {{"jjc-rk1", Glyph::Swords, rgb(0xc4553f)},
                            {"jjc-rk2", Glyph::Swirl, rgb(0x7550a8)},
                            {"jjc-rk3", Glyph::Bolt, rgb(0x2f8a8c)},
                            {"jjc-rk4", Glyph::Crown, rgb(0x3f66a8)},
                            {"jjc-rk5", Glyph::Star, rgb(0x4f8248)}};

engine::Texture banner(const Sign& look) {
    constexpr Vec2 middle(80, 88);
    const Color deep = Canvas::mix(look.color, night, 0.6f), bright = Canvas::mix(look.color, white, 0.25f);
    const auto disc = [middle](float radius) { return [=](Vec2 p) { return glm::length(p - middle) - radius; }; };
    return Canvas(160, 216)
        .box({0, 0, 160, 216}, 14, gold, rgb(0xb8802f))
        .box({3, 3, 154, 210}, 11, look.color, deep)
        .outline({9, 9, 142, 198}, 7, 1, bright, look.color)
        .shape([middle](Vec2 p) { return engine::ui::toStar(p - middle, 12, 68, 0.8f); }, bright, look.color)
        .shape(disc(52), gold, gold)
        .shape(disc(49), night, deep)
        .shape(glyphAt(look.glyph, middle, Vec2(36), 0), white, gold)
        .done();
}

}  // namespace arena_art

std::optional<engine::ui::SpritePicture> arenaSprite(std::string_view name) {
    using engine::ui::SpritePicture;
    // The 10 is more than the corner radius of 9, so the round corners lie within it.
    for (const arena_art::Plate& look : arena_art::plates)
        if (name == look.name)
            return SpritePicture{28, 28, engine::Vec4(10), [&look] { return arena_art::plate(look); }};
    for (const arena_art::Sign& look : arena_art::signs)
        if (name == look.name) return SpritePicture{64, 64, engine::Vec4(0), [&look] { return arena_art::sign(look); }};
    for (const arena_art::Sign& look : arena_art::banners)
        if (name == look.name)
            return SpritePicture{160, 216, engine::Vec4(0), [&look] { return arena_art::banner(look); }};
    return {};
}

}  // namespace sample
