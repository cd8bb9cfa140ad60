/*
 * Paints towers, frames and a spotlight, and lists them by name with shared plates and signs, many
 * in blue, yellow and red variants. The numbers in the names do not map to colours in one way:
 * jdz-jdt02 is red, while jdz-jd02 and jdz-bq02 are yellow, so check the family before adding an
 * entry.
 */
#include "engine/ui/canvas.h"
#include "sample/standins/artwork.h"

namespace sample {
namespace stronghold_art {

using art::plate;
using art::sign;
using engine::Color;
using engine::Vec2;
using engine::ui::Canvas;

// Yellow and red are defined here, not taken from the palette, so changing them affects the
// entries below and no other file.
constexpr Color blue = palette::blue, yellow = engine::rgb(0xe0ae32), red = engine::rgb(0xdc5445);

art::SpritePicture tower(Color dye) {
    return {64, 64, engine::Vec4(0), [dye] {
                // Both tones derive from dye, so a new side needs just one colour.
                const Color light = Canvas::mix(dye, palette::white, 0.45f),
                            shade = Canvas::mix(dye, palette::ink, 0.35f);
                Canvas canvas(64, 64);
                // The coloured box is inset by 2 and so keeps an ink outline.
                canvas.box({15, 18, 34, 44}, 3, palette::ink, palette::ink).box({17, 20, 30, 40}, 2, dye, shade);
                // The head is 46 wide against the body's 34 and overhangs it by 6 on either side;
                // drawn later, it covers the body's upper edge.
                canvas.box({9, 2, 46, 24}, 3, palette::ink, palette::ink).box({11, 12, 42, 12}, 2, light, dye);
                // Three teeth of width 10 start 16 apart, leaving gaps of 6 in which the ink
                // behind shows. They reach 4 into the light band at y = 12 and so join it.
                for (const float x : {11.0f, 27.0f, 43.0f}) canvas.box({x, 4, 10, 12}, 1.5f, light, light);
                // The door comes last and ends at 62, level with the outline's foot.
                return canvas.box({26, 42, 12, 20}, 6, palette::ink, palette::ink).done();
            }};
}

art::SpritePicture frame(Color dye) {
    return {72, 72, engine::Vec4(0), [dye] { return Canvas(72, 72).outline({1, 1, 70, 70}, 12, 5, dye, dye).done(); }};
}

// Dark but for its middle.
art::SpritePicture spotlight() {
    return {96, 96, engine::Vec4(0), [] {
                // The usual circle test turned round: the centre gives 30, outside the shape,
                // while the corner (0, 0) gives about -38, inside. The fill therefore surrounds a
                // clear disc.
                const auto outside = [](Vec2 p) { return 30 - glm::length(p - Vec2(48)); };
                return Canvas(96, 96).shape(outside, palette::white, palette::white, 24).done();
            }};
}

// clang-format off
const Artwork sprites{
    {"strongHold_1a", tower(blue)}, {"strongHold_2a", tower(yellow)}, {"strongHold_3a", tower(red)},
    {"jdz-jdt01", tower(blue)}, {"jdz-jdt03", tower(yellow)}, {"jdz-jdt02", tower(red)},
    {"jdz-jd01", plate(art::dusk, blue)}, {"jdz-jd02", plate(art::dusk, yellow)}, {"jdz-jd03", plate(art::dusk, red)},
    {"jdz-jdjm01", plate(art::dusk, blue)}, {"jdz-jdjm02", plate(art::dusk, yellow)}, {"jdz-jdjm03", plate(art::dusk, red)},
    {"wg-wjtxk3", frame(blue)}, {"wg-wjtxk5", frame(yellow)}, {"wg-wjtxk4", frame(red)},
    {"wgz-dwbj1", plate(blue, palette::ink)}, {"wgz-dwbj3", plate(yellow, palette::ink)}, {"wgz-dwbj2", plate(red, palette::ink)},
    {"jdz-bq01", sign(Glyph::Flag, blue)}, {"jdz-bq02", sign(Glyph::Flag, yellow)}, {"jdz-bq03", sign(Glyph::Flag, red)},
    {"jdz-bq011", sign(Glyph::Skull, blue)}, {"jdz-bq022", sign(Glyph::Skull, yellow)}, {"jdz-bq033", sign(Glyph::Skull, red)},
    {"tj-d5", plate(art::rim, palette::stone)},
    {"stronghold/land", plate(engine::rgb(0x44605a), engine::rgb(0x5c7d6c))},
    {"stronghold/spotlight", spotlight()},
    {"stronghold/attack", sign(Glyph::Swords, palette::cream, 32)},
    {"stronghold/cut-off", sign(Glyph::Lock, art::ash, 28)},
    {"stronghold/safe", sign(Glyph::Shield, palette::cream, 28)},
    {"stronghold/home", sign(Glyph::Crown, palette::gold, 28)},
};
// clang-format on

}  // namespace stronghold_art
}  // namespace sample
