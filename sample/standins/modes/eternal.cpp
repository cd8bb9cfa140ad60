/*
 * Paints road pieces, chests, trees and ruins from simple shapes and lists them by name beside
 * ready-made brooches and signs. The painters go through drawn, which wraps a painting function
 * into a picture of fixed size and postpones the work until its function is called. Within a
 * painter the order of calls is the order of layers, later shapes covering earlier ones. The
 * helpers have external linkage, so the inner namespace is what keeps short names such as box or
 * road from clashing with other files.
 */
#include "engine/ui/canvas.h"
#include "sample/standins/artwork.h"

namespace sample {
namespace eternal_art {

using engine::Color;
using engine::Vec2;
using engine::ui::Canvas;

// Takes paint by value because the picture keeps it. A painter must likewise capture by value,
// since its maker has returned by the time it runs.
art::SpritePicture drawn(int width, int height, std::function<void(Canvas&)> paint) {
    return {width, height, engine::Vec4(0), [=] {
                // Made afresh on each call, so repeated painting never adds to an earlier result.
                Canvas canvas(width, height);
                paint(canvas);
                return canvas.done();
            }};
}

// From the middle of its cell out to these sides.
art::SpritePicture road(std::vector<Vec2> sides) {
    // Lines run from the middle (30, 30) to 30 units past the cell's edge, for instance to (90,
    // 30) for right. Their ends thus fall outside and neighbouring cells join without a seam.
    return drawn(60, 60, [=](Canvas& canvas) {
        // The wide bark goes down for all sides before the narrower sand, leaving a border of 3 on
        // either side. Finishing one side at a time would draw bark across the sand where roads
        // meet.
        for (const auto& [width, color] : {std::pair(22.0f, palette::bark), std::pair(16.0f, palette::sand)})
            for (const Vec2 side : sides) canvas.line(std::array{Vec2(30), Vec2(30) + side * 60.0f}, width, color);
    });
}
// The canvas has y growing downwards, so up is negative.
constexpr Vec2 left(-1, 0), right(1, 0), up(0, -1), down(0, 1);

// Works in coordinates around a centre of 0, unlike the painters below, which use canvas units.
// Below zero is inside.
float chest(Vec2 p) {
    // gap is negative for y from -0.17 to -0.03, the slit between lid and body.
    const float body = Canvas::toBox(p, {-0.9f, -0.7f, 1.8f, 1.4f}, 0.3f), gap = std::abs(p.y + 0.1f) - 0.07f;
    // max with -gap cuts the slit out of the body, then min adds the clasp, which bridges it. At
    // (0.5, -0.1) the slit gives 0.07, outside; at (0, -0.1) the clasp makes it inside.
    return std::min(std::max(body, -gap), Canvas::toBox(p, {-0.16f, -0.3f, 0.32f, 0.5f}, 0.08f));
}

art::SpritePicture box(bool open) {
    return drawn(200, 180, [=](Canvas& canvas) {
        // The closed lid ends at 44 + 52 = 96 and overlaps the body, which starts at 92. Opened,
        // it ends at 58.
        const engine::Rect lid{20, open ? 6.0f : 44.0f, 160, 52}, body{20, 92, 160, 80};
        canvas.box(lid, 20, palette::clay, palette::wood).outline(lid, 20, 7, palette::gold, palette::orange);
        // Fills 50 to 106, so it reaches under both lid edge and body and leaves no hole between
        // 58 and 92. It has to come before the body, which hides its lower part.
        if (open) canvas.box({28, 50, 144, 56}, 14, palette::cream, palette::gold, 12);
        canvas.box(body, 10, palette::wood, palette::bark).outline(body, 10, 7, palette::gold, palette::orange);
        canvas.box({86, 80, 28, 40}, 7, palette::cream, palette::gold);
    });
}

art::SpritePicture pine() {
    return drawn(60, 84, [](Canvas& canvas) {
        canvas.box({26, 62, 8, 20}, 2, palette::bark, palette::bark);
        // The lower tier comes first so that the upper one overlaps it. Each is a triangle with
        // its tip at top and its base 42 lower, about 24 to either side; the lower base, at 68,
        // hides the trunk's upper end at 62.
        for (const float top : {26.0f, 2.0f})
            canvas.shape(
                [=](Vec2 p) { return std::max(std::abs(p.x - 30) * 0.87f - (p.y - top) * 0.5f, p.y - top - 42); },
                palette::leaf, palette::pine);
    });
}

art::SpritePicture ruin() {
    return drawn(60, 84, [](Canvas& canvas) {
        canvas.box({8, 18, 18, 60}, 3, palette::stone, palette::slate)
            .box({36, 46, 18, 32}, 3, palette::stone, palette::slate);
        // Capital and base come after the pillars to cover their ends.
        canvas.box({4, 10, 26, 10}, 3, palette::steel, palette::stone)
            .box({2, 74, 56, 9}, 3, palette::stone, palette::slate);
    });
}

art::SpritePicture band(Color color) {
    // The box reaches 4 beyond the tile on all sides, keeping its edges out of the picture so that
    // the colour is flat throughout.
    return drawn(16, 16, [=](Canvas& canvas) { canvas.box({-4, -4, 24, 24}, 0, color, color); });
}

// In P1 to P5 the listed sides are the open ends: P1 is straight, P2 a corner, P4 a crossing, P5 a
// dead end.
const Artwork eternalArt{
    {"P1", road({left, right})},
    {"P2", road({right, down})},
    {"P3", road({right, up, down})},
    {"P4", road({left, right, up, down})},
    {"P5", road({left})},
    {"Eternal-start", art::brooch(Glyph::Flag, palette::blue)},
    {"Eternal-combatNormal", art::brooch(Glyph::Sword, palette::orange)},
    {"Eternal-combatElite", art::brooch(Glyph::Swords, palette::plum)},
    {"Eternal-combatBoss", art::brooch(Glyph::Skull, palette::coral)},
    {"Eternal-addhp", art::brooch(Glyph::Cross, palette::leaf)},
    {"Eternal-box", art::brooch(chest, palette::wood, 72)},
    {"Eternal-rebirth", art::brooch(Glyph::Sun, palette::teal)},
    {"Eternal-ram", art::brooch(Glyph::Question, palette::violet)},
    {"eternal/pine", pine()},
    {"eternal/ruin", ruin()},
    {"eternal/box", box(false)},
    {"eternal/box-open", box(true)},
    {"eternal/rooms", art::brooch(Glyph::Up, palette::teal, 72, 0.4f)},
    {"eternal/teams", art::brooch(Glyph::Person, palette::blue, 72, 0.4f)},
    {"eternal/gains", art::brooch(chest, palette::wood, 72, 0.4f)},
    {"eternal/end", art::brooch(Glyph::Flag, palette::coral, 72, 0.4f)},
    {"eternal/chat", art::sign(Glyph::Chat, palette::cream)},
    {"eternal/lock", art::sign(Glyph::Lock, palette::stone, 64)},
    {"eternal/up", art::sign(Glyph::Up, palette::lime)},
    {"eternal/star", art::sign(Glyph::Star, palette::gold)},
    {"eternal/chosen", drawn(96, 96,
                             [](Canvas& canvas) {
                                 canvas.outline({1, 1, 94, 94}, 16, 4, palette::cream, palette::gold);
                             })},
    {"eternal-item-water", art::sign(Glyph::Drop, palette::sky, 64)},
    {"eternal-item-stone", art::sign(Glyph::Frost, palette::violet, 64)},
    {"item-1520", art::sign(Glyph::Heart, palette::coral, 64)},
    {"item-1521", art::sign(Glyph::Sun, palette::gold, 64)},
    {"item-1522", art::sign(Glyph::Swirl, palette::sky, 64)},
    {"item-1523", art::sign(Glyph::Wind, palette::lime, 64)},
    {"item-1524", art::sign(Glyph::Lock, palette::gold, 64)},
    {"item-1525", art::sign(Glyph::Moon, palette::steel, 64)},
    {"icon_item64", art::sign(Glyph::Note, palette::gold)},
    {"icon_smjl", art::sign(Glyph::Star, palette::pink)},
    {"yhzc-gq1", art::brooch(Glyph::Paw, palette::leaf, 128)},
    {"yhzc-gq2", art::brooch(Glyph::Wind, palette::teal, 128)},
    {"yhzc-gq3", art::brooch(Glyph::Frost, palette::blue, 128)},
    {"yhzc-gq4", art::brooch(Glyph::Flame, palette::coral, 128)},
    {"yhzc-gq5", art::brooch(Glyph::Crown, palette::violet, 128)},
    {"yhzc-gqsuo", art::brooch(Glyph::Lock, art::ash, 128)},
    {"yhzc-kj-01", art::brooch(Glyph::Frost, palette::violet, 96, 0.4f)},
    {"yhzc-kj-02", art::brooch(Glyph::Flame, palette::orange, 96, 0.4f)},
    {"yhzc-kj-03", art::brooch(Glyph::Cross, palette::leaf, 96, 0.4f)},
    {"yhzc-kj-04", art::brooch(Glyph::Hourglass, palette::teal, 96, 0.4f)},
    {"yhzc-kj-05", art::brooch(Glyph::Note, palette::coral, 96, 0.4f)},
    {"yhzc-kj-06", art::brooch(Glyph::Star, palette::plum, 96, 0.4f)},
    {"yhzc-kj-lx1", band(art::rim)},
    {"yhzc-kj-lx2", band(palette::gold)},
};

}  // namespace eternal_art
}  // namespace sample
