/*
 * Lists seasonal pictures by name and paints digits, a tick and a cross from lines of points.
 * wordTile and strokes each cover a family of entries, so a change to either alters the whole
 * family. The unnamed namespace lets strokes coexist with the function of that name in
 * contests.cpp.
 */
#include "engine/ui/canvas.h"
#include "sample/standins/artwork.h"

namespace sample {
namespace {

// One of the nine characters of a word, or its empty place.
art::SpritePicture wordTile(Glyph glyph, bool filled) {
    // Glyph and measures stay the same in both states, so filling a place changes its colour and
    // nothing moves.
    return art::brooch(glyph, filled ? palette::coral : art::ash, 72, 0.3f);
}

// Each inner list is one unbroken line through its points; a shape that needs the pen lifted takes
// several lists, as the cross does.
art::SpritePicture strokes(std::vector<std::vector<engine::Vec2>> lines, art::Color dye) {
    // The lists are moved into the lambda, which then owns them for as long as the picture exists.
    return {64, 64, engine::Vec4(0), [lines = std::move(lines), dye] {
                engine::ui::Canvas canvas(64, 64);
                // Ink for all lines goes down before any dye. With 13 under 8 a rim of 2.5 remains
                // on either side, and where the cross's lines meet, the second rim does not cut
                // through the first line's colour.
                for (const auto& line : lines) canvas.line(line, 13, palette::ink);
                for (const auto& line : lines) canvas.line(line, 8, dye);
                return canvas.done();
            }};
}

// Of each cjhd-z pair, the name with the doubled number is the empty place.
const Artwork seasonalArt{
    {"seasonal/dungeon", art::brooch(Glyph::Swords, palette::plum)},
    {"seasonal/add", art::brooch(Glyph::Cross, palette::leaf, 32)},
    {"seasonal/counter", art::brooch(Glyph::Star, palette::orange)},
    {"seasonal/note", art::brooch(Glyph::Note, palette::violet)},
    {"srms-ks1", strokes({{{22, 19}, {34, 9}, {34, 55}}}, palette::gold)},
    {"srms-ks2", strokes({{{18, 18}, {26, 9}, {39, 9}, {46, 18}, {43, 29}, {18, 55}, {47, 55}}}, palette::gold)},
    {"srms-ks3",
     strokes({{{19, 9}, {45, 9}, {30, 28}, {42, 31}, {47, 42}, {41, 53}, {28, 55}, {18, 50}}}, palette::gold)},
    {"gou", strokes({{{10, 34}, {26, 50}, {54, 14}}}, palette::lime)},
    {"cha", strokes({{{14, 14}, {50, 50}}, {{50, 14}, {14, 50}}}, palette::coral)},
    {"cjhd-cy1", art::plate(palette::coral, palette::gold)},
    {"cjhd-cy2", art::plate(palette::sand, palette::clay)},
    {"cjhd-z1", wordTile(Glyph::Sun, true)},
    {"cjhd-z1-1", wordTile(Glyph::Sun, false)},
    {"cjhd-z2", wordTile(Glyph::Moon, true)},
    {"cjhd-z2-2", wordTile(Glyph::Moon, false)},
    {"cjhd-z3", wordTile(Glyph::Star, true)},
    {"cjhd-z3-3", wordTile(Glyph::Star, false)},
    {"cjhd-z4", wordTile(Glyph::Heart, true)},
    {"cjhd-z4-4", wordTile(Glyph::Heart, false)},
    {"cjhd-z5", wordTile(Glyph::Flame, true)},
    {"cjhd-z5-5", wordTile(Glyph::Flame, false)},
    {"cjhd-z6", wordTile(Glyph::Drop, true)},
    {"cjhd-z6-6", wordTile(Glyph::Drop, false)},
    {"cjhd-z7", wordTile(Glyph::Note, true)},
    {"cjhd-z7-7", wordTile(Glyph::Note, false)},
    {"cjhd-z8", wordTile(Glyph::Crown, true)},
    {"cjhd-z8-8", wordTile(Glyph::Crown, false)},
    {"cjhd-z9", wordTile(Glyph::Paw, true)},
    {"cjhd-z9-9", wordTile(Glyph::Paw, false)},
};

}  // namespace
}  // namespace sample
