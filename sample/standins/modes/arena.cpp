#include "engine/ui/canvas.h"
#include "sample/standins/artwork.h"

namespace sample {
namespace arena_art {

using engine::Color;
using engine::rgb;
using engine::Vec2;
using engine::ui::Canvas;
using engine::ui::SpritePicture;

constexpr Color night = rgb(0x1d1a2c), green = rgb(0x46d478), red = rgb(0xf0564a), sea = rgb(0x35606c),
                foam = rgb(0x5cc4c0);

auto glyphAt(Glyph glyph, Vec2 middle, Vec2 size, float grown) {
    return [=](Vec2 p) { return distanceTo(glyph, (p - middle) / size) * size.x - grown; };
}

SpritePicture arrow(bool up) {
    return {40, 40, engine::Vec4(0), [up] {
                const Vec2 middle(20), size(17, up ? 17 : -17);
                return Canvas(40, 40)
                    .shape(glyphAt(Glyph::Up, middle, size, 2), night, night)
                    .shape(glyphAt(Glyph::Up, middle, size, 0), up ? green : red, up ? green : red)
                    .done();
            }};
}

// Of a mode in the hub.
SpritePicture banner(Glyph glyph, Color color) {
    return {160, 216, engine::Vec4(0), [=] {
                using palette::gold;
                const Vec2 middle(80, 88);
                const Color deep = Canvas::mix(color, night, 0.6f), bright = Canvas::mix(color, palette::white, 0.25f);
                const auto disc = [middle](float radius) {
                    return [=](Vec2 p) { return glm::length(p - middle) - radius; };
                };
                return Canvas(160, 216)
                    .box({0, 0, 160, 216}, 14, gold, rgb(0xb8802f))
                    .box({3, 3, 154, 210}, 11, color, deep)
                    .outline({9, 9, 142, 198}, 7, 1, bright, color)
                    .shape([middle](Vec2 p) { return engine::ui::toStar(p - middle, 12, 68, 0.8f); }, bright, color)
                    .shape(disc(52), gold, gold)
                    .shape(disc(49), night, deep)
                    .shape(glyphAt(glyph, middle, Vec2(36), 0), palette::white, gold)
                    .done();
            }};
}

const Artwork all{
    {"jjc-rk1", banner(Glyph::Swords, rgb(0xc4553f))},
    {"jjc-rk2", banner(Glyph::Swirl, rgb(0x7550a8))},
    {"jjc-rk3", banner(Glyph::Bolt, rgb(0x2f8a8c))},
    {"jjc-rk4", banner(Glyph::Crown, rgb(0x3f66a8))},
    {"jjc-rk5", banner(Glyph::Star, rgb(0x4f8248))},
    {"jjc-jld1", art::plate(art::slate, art::rim)},
    {"jjc-jld2", art::plate(rgb(0x5d5480), palette::gold)},
    {"dfs-dz-mzd1", art::plate(art::dusk, art::dusk)},
    {"dfs-dz-mzd2", art::plate(sea, foam)},
    {"dfs-dz-ckxqd1", art::plate(art::slate, art::rim)},
    {"dfs-dz-ckxqd3", art::plate(sea, foam)},
    {"dfs-zt1", art::plate(art::slate, art::rim)},
    {"dfs-zt2", art::plate(rgb(0x8a6230), palette::gold)},
    {"dfs-zt3", art::plate(art::dusk, art::slate)},
    {"jjc-jt1", arrow(true)},
    {"jjc-jt2", arrow(false)},
    {"jjc-szjt1", arrow(true)},
    {"jjc-szjt2", arrow(false)},
    {"sj-jt", arrow(true)},
    {"sj-jt2", arrow(false)},
    {"dfs-dz-txd", art::brooch(Glyph::Question, art::ash, 96, 0.3f)},
    {"arena/versus", art::sign(Glyph::Swords, palette::gold, 96)},
    {"arena/crown", art::sign(Glyph::Crown, palette::gold, 64)},
    {"arena/play", art::sign(Glyph::Play, palette::white)},
    {"arena/open", art::sign(Glyph::Hourglass, art::rim)},
    {"arena/search", art::sign(Glyph::Eye, palette::white, 64)},
    {"arena/auto", art::sign(Glyph::Cycle, green)},
};

}  // namespace arena_art
}  // namespace sample
